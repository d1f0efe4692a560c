import type { LanguageTables } from '../../languageTables';

export const home = {
  estTotalValueUsdc: 'Valor total est. (USDC)',
  noFavoritesYet: 'Nenhum favorito ainda — abra um mercado e toque em ☆ para adicionar.',
  promoInviteFriends: 'Convide amigos — ganhe parte das taxas deles',
  todaysPnlHidden: 'PNL de hoje ******',
  todaysPnlValue: 'PNL de hoje {{value}} USDC ({{pct}})',
  promoEnterCode: 'Tem um código de indicação? Pague 10% menos taxas',
  depositArriving: '{{amount}} USDC chegando',
  depositBelowMinimum:
    '{{amount}} USDC recebidos · faltam {{missing}} para o mínimo de {{min}} USDC',
  addFunds: 'Adicionar fundos',
  join: 'Participar',
  searchCoinPair: 'Buscar par',
  tabAssets: 'Ativos',
  tabFavorites: 'Favoritos',
  tabFunding: 'Funding',
  tabGainers: 'Altas',
  tabHome: 'Início',
  tabHot: 'Populares',
  tabLosers: 'Baixas',
  tabMarkets: 'Mercados',
  tabOpenInterest: 'Contratos em aberto',
  tabStocks: 'Ações',
  tabTrade: 'Negociar',
  viewMore: 'Ver mais',
  enter: 'Inserir',
} satisfies LanguageTables['qel']['home'];
