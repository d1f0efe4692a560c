import type { LanguageTables } from '../languageTables';

export const account = {
  feeRate: {
    title: 'Taxas de negociação',
    discountApplied: '10% de desconto por indicação',
    segFutures: 'Perps',
    row: 'Taxas',
    taker: 'Taker',
    maker: 'Maker',
    segSpot: 'Spot',
  },
  profileEdit: {
    handleTitle: 'Editar nome de usuário',
    checking: 'Verificando…',
    handleHint: '6–20 letras, números ou sublinhados',
    handleError: 'Não foi possível alterar seu nome de usuário.',
    cooldown: 'Você poderá mudar seu nome de usuário de novo em {{count}} dias.',
    save: 'Salvar',
    available: 'Disponível',
  },
  signOutError: 'Ocorreu um erro ao sair, mas a sessão deste aparelho foi apagada.',
  security: {
    passkey: 'Chave de acesso',
  },
  wallet: {
    export: 'Exportar carteira',
    connected: 'Carteira conectada',
    app: 'App de carteira',
    reconnect: 'Reconectar carteira',
    reconnectHint: 'Escolha o app de carteira que tem {{addr}}.',
    disconnectNote:
      'Desconectar encerra só a sessão da carteira. Você continua na sua conta; saques e transferências vão pedir para reconectar.',
    notConnected: 'Não conectada',
    address: 'Endereço',
    disconnect: 'Desconectar',
  },
  exportWallet: {
    title: 'Exportar carteira',
    warning:
      'Quem tem a chave controla os fundos. Nunca a compartilhe, nunca a cole em um site ou mensagem e nunca tire um print dela. O Vorlo nunca vai pedi-la.',
    how: 'Como funciona',
    step1:
      'A página de exportação abre no seu navegador. Entre com o e-mail ou a conta Google que você usa aqui.',
    step2: 'Se você adicionou uma chave de acesso, confirme com ela.',
    open: 'Abrir página de exportação',
  },
  deleteAccount: {
    title: 'Excluir conta',
    body: 'Isto exclui de vez sua conta Vorlo e os dados do seu perfil. Registros de negociação anônimos são mantidos para a contabilidade; seu histórico on-chain fica na Hyperliquid.',
    requirements: 'Antes de excluir sua conta:',
    reqWithdraw: 'Saque todo o seu saldo',
    reqPositions: 'Feche todas as posições',
    reqOrders: 'Cancele todas as ordens abertas',
    cta: 'Excluir conta',
    confirmTitle: 'Excluir conta?',
    confirmBody: 'Isto não pode ser desfeito. Sua conta será excluída para sempre.',
    confirmCta: 'Excluir',
    blockedBalance: 'Saque seu saldo primeiro.',
    blockedPositions: 'Feche suas posições primeiro.',
    blockedOrders: 'Cancele suas ordens abertas primeiro.',
    blockedRails:
      'Um depósito ou saque ainda está em andamento. Tente de novo quando ele terminar.',
    error: 'Não foi possível excluir sua conta. Tente de novo.',
    unconfirmed:
      'Nenhuma resposta chegou: sua conta pode ter sido excluída. Tente de novo para descobrir.',
    success: 'Sua conta foi excluída.',
    blockedRewards: 'Resgate suas recompensas de indicação primeiro.',
    row: 'Excluir conta',
    cancel: 'Cancelar',
  },
  profile: {
    handle: 'Nome de usuário',
  },
  about: {
    version: 'Versão',
  },
} satisfies LanguageTables['account'];
