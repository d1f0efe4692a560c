import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: 'Conecte sua carteira',
  subtitle:
    'Negocie com a conta Hyperliquid que você já tem. Seu app de carteira guarda as chaves; o Vorlo só pede que ele assine.',
  approveIn: 'Aprove a conexão em {{wallet}} e depois assine a mensagem de entrada.',
  approveAgainIn: 'Aprove a conexão em {{wallet}}.',
  cancelled: '{{wallet}} não aprovou a conexão.',
  noAccount: 'A carteira não informou nenhuma conta.',
  footnote:
    'Somente contas Hyperliquid padrão. Contas multisig, subcontas e vaults não podem ser conectados.',
} satisfies LanguageTables['qel']['connect'];
