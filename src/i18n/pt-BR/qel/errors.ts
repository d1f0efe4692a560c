import type { LanguageTables } from '../../languageTables';

export const errors = {
  partlyFilledRestUnfilled:
    'Parcialmente executada: {{filled}} de {{size}}. O restante não foi executado. Confira sua posição.',
  partlyFilledThenEnded:
    'Parcialmente executada: {{filled}} de {{size}}. O restante não foi executado ({{reason}}). Confira sua posição.',
  enterAmount: 'Informe um valor.',
  limitNeedsLive: 'Ordens limite não estão disponíveis no momento.',
  conditionalNeedsLive: 'Ordens condicionais não estão disponíveis no momento.',
  tpslNeedsLive: 'TP/SL não está disponível no momento.',
  tpslOnReduceOnly: 'Não é possível anexar TP/SL a uma ordem que só reduz a posição.',
  priceMoved: 'O preço mudou — toque de novo.',
  noReferencePrice: 'Ainda sem preço. Tente de novo.',
  markStale: 'O preço estava desatualizado. Nada foi enviado — tente de novo.',
  enterTriggerPrice: 'Informe um preço de acionamento.',
  tpAboveEntryLong: 'Em um long, o take profit precisa ficar acima do preço de entrada.',
  slBelowEntryLong: 'Em um long, o stop loss precisa ficar abaixo do preço de entrada.',
  tpBelowEntryShort: 'Em um short, o take profit precisa ficar abaixo do preço de entrada.',
  slAboveEntryShort: 'Em um short, o stop loss precisa ficar acima do preço de entrada.',
  triggerAtMark:
    'O preço de acionamento {{px}} é igual ao preço atual — defina um valor acima ou abaixo.',
  priceOffTick: 'O preço {{px}} não é múltiplo do passo de preço ({{tick}}).',
  twapTimeBand: 'Defina um tempo total entre 5 min e 7 dias.',
  priorOrderFilled:
    'Sua ordem anterior foi executada. Nenhuma ordem nova foi criada — confira Posições antes de enviar outra.',
  priorOrderResting:
    'Sua ordem anterior está aberta. Nenhuma ordem nova foi criada — confira Ordens abertas antes de enviar outra.',
  priorOrderFired:
    'Sua ordem condicional anterior foi acionada. Nenhuma ordem nova foi criada — confira Ordens abertas e Posições antes de enviar outra.',
  priorOrderNotExecuted:
    'Sua ordem anterior não foi executada ({{reason}}) — toque de novo para criar outra.',
  earlierOrderNotExecuted: 'Sua ordem anterior não foi executada ({{reason}}).',
  priorCloseFilled:
    'Seu fechamento anterior foi executado. Nenhum novo foi criado — confira Posições antes de fechar mais.',
  priorCloseResting:
    'Sua ordem de fechamento anterior está aberta. Nenhuma nova foi criada — confira Ordens abertas primeiro.',
  priorCloseFired:
    'Seu fechamento anterior foi acionado. Nenhum novo foi criado — confira Posições primeiro.',
  priorCloseNotExecuted:
    'Seu fechamento anterior não foi executado ({{reason}}) — toque de novo para fechar.',
  earlierCloseNotExecuted:
    'Seu fechamento anterior não foi executado ({{reason}}). Confira Posições.',
  positionClosed: 'Esta posição já está fechada.',
  accountModeReadFailed: 'Não foi possível verificar sua conta. Nada foi enviado — tente de novo.',
  balanceReadFailed: 'Não foi possível verificar seu saldo. Nada foi enviado — tente de novo.',
  signInToTradeMarket: 'Entre com uma carteira para negociar neste mercado.',
  walletIsAgent:
    'Este endereço é uma carteira de API (agente), não uma conta da Hyperliquid. Conecte a conta à qual ela pertence.',
  walletIsVault: 'Este endereço é um vault. Conecte a conta que é dona dele.',
  walletIsSubAccount: 'Este endereço é uma subconta. Conecte a conta principal.',
  walletRoleReadFailed: 'Não foi possível verificar esta conta. Tente de novo.',
  walletReconnectMismatch: 'Essa carteira é de outra conta. Conecte {{wallet}}.',
  walletSignTimeout: 'Seu app de carteira não respondeu. Nada foi enviado — tente de novo.',
  walletSignCancelled: 'Cancelado no seu app de carteira. Nada foi enviado.',
  walletAccountMismatch:
    'A carteira conectada não é a desta conta — troque de conta no seu app de carteira e tente de novo.',
  walletSetupRetrying: 'Concluindo a configuração…',
  venueTimeout:
    'A exchange pode ter aceitado este pedido. Confira suas ordens, posições e saldo antes de tentar de novo.',
  orderUnverified:
    'Esta ordem pode ter sido aceita pela exchange. Confira Posições e Ordens abertas antes de tentar de novo.',
  earlierUnverified:
    'Uma ordem anterior pode ter sido aceita pela exchange, por isso esta não foi enviada. Confira Posições e Ordens abertas antes de tentar de novo.',
  spotPartlyFilled:
    'Parcialmente executada: {{filled}} de {{size}}. O restante não foi executado. Confira Moedas.',
  spotUnverified:
    'Esta ordem pode ter sido aceita pela exchange. Confira Moedas e Ordens abertas antes de tentar de novo.',
  earlierSpotUnverified:
    'Uma ordem anterior pode ter sido aceita pela exchange, por isso esta não foi enviada. Confira Moedas e Ordens abertas antes de tentar de novo.',
  sessionChanged: 'A conta conectada mudou. Nada foi enviado — tente de novo.',
  buildCannotTrade:
    'Esta versão do app não permite negociar nem movimentar dinheiro. Nada foi enviado.',
  surfaceBusy: 'Outra ação ainda está sendo enviada — aguarde um momento e tente de novo.',
  withdrawUnconfirmed:
    'Este saque pode ter sido aceito pela exchange. Toque em Verificar status antes de sacar de novo.',
  withdrawAmbiguous:
    'Este saque pode ter sido aceito pela exchange. Não o envie de novo — fale com o suporte e informe o valor e o endereço.',
  withdrawUnverified:
    'Um saque anterior pode ter sido aceito pela exchange. Nada novo foi enviado — fale com o suporte.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: 'Diminua o tamanho ou adicione fundos.',
    minValue: 'Aumente o tamanho.',
    reduceOnly: 'Desative Somente reduzir para abrir ou aumentar uma posição.',
    postOnly: 'Afaste o preço do mercado ou use uma ordem a mercado.',
    ioc: 'Tente de novo ou crie uma ordem limite.',
    tick: 'Ajuste o preço ao passo de preço.',
    lot: 'Ajuste o tamanho ao lote mínimo.',
    openInterest: 'Por enquanto, só são aceitas ordens que reduzem uma posição.',
    tooManyOrders: 'Cancele algumas ordens abertas primeiro.',
    rateLimited: 'Aguarde um momento e tente de novo.',
    oracle: 'Defina um preço mais próximo do preço de marcação.',
    maxPosition: 'Diminua o tamanho ou a alavancagem.',
    noLiquidity: 'Tente uma ordem limite.',
    spotBalance: 'Diminua o valor.',
  },
  moveMarginFirst: 'Primeiro mova USDC para este mercado na Hyperliquid, depois crie a ordem.',
  spotIntentOnPerpSurface:
    'Uma ordem Spot anterior ainda não foi confirmada. Nada foi enviado — confira suas ordens Spot primeiro.',
  marketNotInPerpsMeta:
    'Este mercado Perps não está disponível no momento. Nada foi enviado — tente de novo.',
  marketNotInSpotMeta:
    'Este mercado Spot não está disponível no momento. Nada foi enviado — tente de novo.',
  marketNotPerps: 'Este não é um mercado Perps. Nada foi enviado — tente de novo.',
  marketNotSpot: 'Este não é um mercado Spot. Nada foi enviado — tente de novo.',
  keyNotApproved:
    'Não foi possível aprovar agora a chave de negociação deste aparelho — nada foi negociado. Tente de novo em um momento.',
  tooManyKeys:
    'Esta conta não comporta mais uma chave de negociação. Remova uma carteira de API no site da Hyperliquid e tente de novo.',
  spotPairUnread:
    'Não foi possível ler este par Spot na exchange agora — nada foi enviado. Tente de novo em um momento.',
  orderUnreadable:
    'Não foi possível ler o preço ou o tamanho da ordem ({{text}}) — nada foi assinado.',
  pendingOrderUnreadable:
    'Não foi possível ler o registro desta ordem pendente — nada foi assinado.',
  transferNotPrepared:
    'Não foi possível preparar a transferência agora — nada foi enviado. Tente de novo em um momento.',
  requestNotSecured:
    'Não foi possível gravar esta solicitação no aparelho — nada foi enviado. Tente de novo.',
  withdrawalNotSecured:
    'Não foi possível gravar este saque no aparelho — nada foi enviado. Tente de novo.',
  marginChangeNotSecured:
    'Não foi possível gravar esta alteração de margem no aparelho — nada foi enviado. Tente de novo.',
  settingNotSecured:
    'Não foi possível gravar esta alteração de configuração no aparelho — nada foi enviado.',
  earnNotSecured:
    'Não foi possível gravar esta ação no aparelho — nada foi enviado. Tente de novo.',
  earlierOrderUnread:
    'Não foi possível verificar se há uma ordem inacabada neste aparelho — tente de novo.',
  earlierEarnUnread:
    'Não foi possível verificar se há uma ação do Earn inacabada neste aparelho — tente de novo.',
  accountTypeUnread:
    'Não foi possível ler o tipo da sua conta na exchange agora — nada foi enviado. Tente de novo em um momento.',
  accountBalanceUnread:
    'Não foi possível ler o saldo da sua conta na exchange agora — nada foi enviado. Tente de novo em um momento.',
  balancesUnread:
    'Não foi possível ler seus saldos na exchange agora — nada foi enviado. Tente de novo em um momento.',
  walletGone: 'Reconecte sua carteira para assinar e tente de novo.',
  cancelUnconfirmed: 'A exchange não confirmou este cancelamento — a ordem ainda pode estar ativa.',
  cancelsUnconfirmed:
    'A exchange não confirmou estes cancelamentos — as ordens ainda podem estar ativas. Confira Ordens abertas.',
  closeUnconfirmed: 'A exchange não confirmou este fechamento — confira Posições em um momento.',
  closesUnconfirmed: 'A exchange não confirmou estes fechamentos — confira Posições em um momento.',
  stopsUnconfirmed:
    'TP/SL ainda não confirmado pela exchange — confira Ordens abertas antes de contar com esta proteção.',
  stopsRefused: 'TP/SL não criado: {{reason}}',
  priorSpotFilled:
    'Sua ordem Spot anterior já foi executada na exchange — nada novo foi criado. Confira Moedas e toque de novo se quiser outra ordem.',
  priorSpotResting:
    'Sua ordem Spot anterior está aberta na exchange — nada novo foi criado. Confira Ordens abertas e toque de novo se quiser outra ordem.',
  priorSpotFired:
    'Sua ordem Spot anterior foi concluída na exchange — nada novo foi criado. Confira Ordens abertas e Moedas e toque de novo se quiser outra ordem.',
  laneTransferUnconfirmed:
    'A transferência de {{amount}} USDC para a conta deste mercado não foi confirmada e ainda pode ser concluída — nada mais foi alterado. Confira seu saldo antes de tentar de novo.',
  marginChangeUnconfirmed:
    'A exchange não confirmou esta alteração de margem — ela pode ou não ter sido aplicada. Nada foi reenviado; ela expira em breve na exchange, então tente de novo em cerca de um minuto.',
  marginChangeUnverified:
    'Um ajuste de margem anterior nesta posição ainda está sendo verificado com a exchange. Nada foi reenviado; ele expira em breve na exchange e o bloqueio termina sozinho — tente de novo em cerca de um minuto.',
  marginChangeExpired:
    'A alteração de margem anterior nesta posição expirou na exchange sem ser executada — nada foi aplicado e nada foi reenviado agora. Informe o valor de novo para fazer outra alteração.',
  marginChangeExpiredUnclear:
    'A alteração de margem anterior nesta posição expirou na exchange, mas os registros dela não excluem que tenha sido aplicada. Nada foi reenviado agora — confira a margem da posição e informe o valor de novo.',
  marginChangeBeforeOrder:
    'Um ajuste de margem anterior neste mercado ainda pode ser aplicado — verificando com a exchange. A ordem não foi enviada; tente de novo para verificar outra vez. Fechar ou reduzir uma posição nunca fica bloqueado.',
  marginChangeClockUnread:
    'Não foi possível verificar um ajuste de margem anterior nesta posição — o relógio da exchange não pôde ser lido para avaliá-lo. Nada foi reenviado; tente de novo.',
  marginChangeExpiryUnread:
    'Não foi possível verificar um ajuste de margem anterior nesta posição — o relógio da exchange não pôde ser lido para saber se ele expirou. Nada foi reenviado; tente de novo.',
  marginChangeRecordsUnread:
    'Um ajuste de margem anterior nesta posição pode ter expirado na exchange, mas não foi possível ler os registros dela para confirmar. Nada foi reenviado; tente de novo.',
  marginChangeOldVersion:
    'Um ajuste de margem anterior, de outra versão do app, ainda está em aberto — o pedido original ainda pode chegar à exchange. Nada foi reenviado; o bloqueio termina sozinho quando esse pedido não puder mais ser executado.',
  earnUnconfirmed:
    'A exchange não confirmou esta ação do Earn — ela pode ou não ter sido aplicada. Nada foi reenviado; ela expira em breve na exchange, então tente de novo em cerca de um minuto.',
  earnTransferUnseen:
    '{{amount}} USDC foram movidos para o seu saldo Spot, mas a exchange ainda não os mostra — a aplicação não foi enviada. Tente de novo em um momento.',
  usdcInSpot:
    'Seus USDC estão no seu saldo Spot. Todo USDC que sobra em Spot volta para Perps automaticamente.',
  usdcReturnsFromSpot: 'Todo USDC que sobra em Spot volta para Perps automaticamente.',
  earnMinimum: 'Aplique no mínimo 1 USDC.',
  earnPortfolio:
    'O Earn não está disponível com margem de portfólio — nela a exchange empresta seus USDC parados automaticamente.',
  earnExpired:
    'A exchange não confirmou esta ação do Earn e ela já expirou — nada foi aplicado. Tente de novo.',
  earnCancelled: 'Cancelado — nada mais foi enviado.',
  supplyUnread: 'Não foi possível ler a exchange antes da aplicação — a aplicação não foi enviada.',
  supplyNotSecured:
    'Não foi possível gravar esta ação no aparelho — a aplicação não foi enviada. Tente de novo.',
  supplyNotSent: 'A aplicação não foi enviada.',
  earnTransferUnconfirmed:
    'A exchange não confirmou a transferência de {{amount}} USDC, que ainda pode ser concluída — nada mais foi alterado. Tente de novo em um minuto.',
  earlierEarnApplied:
    'Seu pedido anterior acabou sendo concluído — nada novo foi enviado. Confira seu saldo antes de tentar de novo.',
  earlierEarnUnconfirmed:
    'Uma ação anterior do Earn ainda não foi confirmada pela exchange — nada novo foi enviado. Tente de novo em um minuto.',
  earlierTransferUnconfirmed:
    'Uma transferência anterior ainda não foi confirmada pela exchange — nada novo foi enviado. Tente de novo em um minuto.',
  settingWaitsForOrder:
    'Uma ordem deste mercado ainda está sendo verificada com a exchange — esta alteração não foi enviada; verifique a ordem pendente e tente de novo. Fechar ou reduzir uma posição nunca fica bloqueado.',
  restingOrdersUnread:
    'Não foi possível verificar agora as ordens abertas deste mercado com a exchange — nada foi alterado. Tente de novo em um momento.',
  restingOrderInTheWay:
    'Uma ordem aberta neste mercado poderia ser executada com a nova configuração — cancele-a primeiro ou espere ela terminar. Nada foi alterado. Fechar ou reduzir uma posição nunca fica bloqueado.',
  marketOrdersUnread:
    'Não foi possível verificar se há uma ordem inacabada neste mercado — nada foi alterado. Tente de novo.',
  orderWaitsForSetting:
    'A exchange ainda não confirmou uma alteração de alavancagem ou de modo de margem neste mercado — a ordem anterior não foi reenviada; tente de novo quando a alteração estiver resolvida. Fechar ou reduzir uma posição nunca fica bloqueado.',
  positionsUnread:
    'Não foi possível ler suas posições na exchange agora — nada foi fechado. Tente de novo em um momento.',
  openOrdersUnread:
    'Não foi possível ler suas ordens abertas na exchange agora — nada foi cancelado. Tente de novo em um momento.',
  stopsUnread:
    'Não foi possível ler o TP/SL deste mercado na exchange agora — nada foi alterado. Tente de novo em um momento.',
  stopsChanged:
    'O TP/SL deste mercado mudou na exchange — sua alteração não foi aplicada. Abra TP/SL de novo para conferir e tente outra vez.',
  deviceKeyMissing:
    'Este aparelho não tem uma chave de negociação aprovada — nada foi assinado. Autorize a negociação neste aparelho primeiro.',
  marginUnseen:
    'A exchange ainda não mostra a margem movida — nada mais foi alterado. Tente de novo em um minuto.',
  marginMovedUnseen:
    '{{amount}} USDC foram movidos para {{dex}}, mas a exchange ainda não os mostra — nada foi enviado. Tente de novo em um momento; a margem sem uso volta sozinha para seu saldo em USDC.',
  marginReturnedUnseen:
    '{{amount}} USDC foram movidos para seu saldo em USDC, mas a exchange ainda não os mostra — nada foi enviado. Tente de novo em um momento; a margem sem uso volta sozinha para seu saldo em USDC.',
  marginMoveUnconfirmed:
    'Uma transferência recente de {{amount}} USDC para a conta deste mercado ainda não foi confirmada — nada foi alterado. Tente de novo em um minuto.',
  withdrawBusy: 'Um saque já está sendo enviado — aguarde um momento e tente de novo.',
  withdrawalsUnread:
    'Não foi possível verificar se há um saque inacabado neste aparelho — tente de novo.',
  withdrawLedgerUnread:
    'Não foi possível ler o histórico da sua conta na Hyperliquid para proteger este envio — nada foi assinado. Tente de novo.',
  withdrawExpired:
    'A exchange nunca aceitou este saque, e o prazo da assinatura terminou — nada foi sacado. Você pode começar outro saque.',
} satisfies LanguageTables['qel']['errors'];
