import type { LanguageTables } from '../../languageTables';

export const whatsNew = {
  title: 'Novidades',
  updateReadyTitle: 'Atualização pronta',
  restartBusy: 'Termine a ação em andamento e depois reinicie.',
  restartFailed:
    'Não foi possível reiniciar — a atualização será aplicada na próxima vez que você abrir o app.',
  releases: {
    b53: {
      title: 'Build 53',
      items: [
        'Ordens limite podem usar o melhor preço de compra ou venda com o BBO.',
        'O resumo da sua conta fica acima das suas posições.',
        'Feche todas as posições por PnL, com uma só meta para a conta inteira.',
        'O saque tem um novo visual e endereços salvos.',
        'Novos mercados têm gráficos, e uma notificação avisa sobre eles.',
        'O formulário de ordem explica suas opções.',
      ],
    },
    b54: {
      title: 'Build 54',
      items: [
        'Ordens condicionais podem abrir uma posição quando o preço de marcação chega ao seu preço.',
        'Defina o tamanho de uma ordem pelo tamanho dela ou pela margem inicial.',
        'Mercados tem uma aba Câmbio.',
        'Os gráficos têm mais espaço e mostram um histórico mais antigo.',
        'A barra acima do gráfico é mais fina.',
        'O resumo da conta pode ser ocultado.',
        'Ordens e fechamentos são salvos no seu celular. Se uma resposta se perder, eles são verificados e tentados de novo.',
      ],
    },
    b55: {
      title: 'Build 55',
      items: [
        'Ordens limite e a mercado são explicadas com ilustrações.',
        'Arraste o gráfico para além da primeira barra.',
        'O gráfico não cobre mais a lista de posições.',
        'Toque no nome de uma posição para abrir a página de negociação dela.',
      ],
    },
    b56: {
      title: 'Build 56',
      items: [
        'Um mercado que não está disponível no app avisa isso, e a notificação de um novo mercado abre Mercados.',
      ],
    },
    b57: {
      title: 'Build 57',
      items: [
        'As explicações mantêm a mesma altura de aba para aba.',
        'O botão Médio não cobre mais o preço limite.',
      ],
    },
    b58: {
      title: 'Build 58',
      items: ['As explicações são exibidas corretamente de novo.'],
    },
    b59: {
      title: 'Build 59',
      items: ['Deslize para baixo em qualquer ponto de um painel para fechá-lo.'],
    },
    b60: {
      title: 'Build 60',
      items: [
        'A negociação Spot está aberta em beta.',
        'Taxas, moedas e atividade da carteira Spot aparecem nas telas que você já usa.',
      ],
    },
    b61: {
      title: 'Build 61',
      items: [
        'Faça o gesto de pinça para ampliar o gráfico de velas.',
        'Os dados do mercado não ficam mais cortados.',
      ],
    },
  },
  gotIt: 'Entendi',
  restartNow: 'Reiniciar agora',
  later: 'Depois',
} satisfies LanguageTables['qel']['whatsNew'];
