import type { LanguageTables } from '../../languageTables';

export const errors = {
  partlyFilledRestUnfilled:
    '일부 체결: {{size}} 중 {{filled}}. 나머지는 체결되지 않았습니다. 포지션을 확인하세요.',
  partlyFilledThenEnded:
    '일부 체결: {{size}} 중 {{filled}}. 나머지는 체결되지 않았습니다({{reason}}). 포지션을 확인하세요.',
  enterAmount: '금액을 입력하세요.',
  limitNeedsLive: '지금은 지정가 주문을 사용할 수 없습니다.',
  conditionalNeedsLive: '지금은 조건부 주문을 사용할 수 없습니다.',
  tpslNeedsLive: '지금은 TP/SL을 사용할 수 없습니다.',
  tpslOnReduceOnly: '감소 전용 주문에는 TP/SL을 붙일 수 없습니다.',
  priceMoved: '가격이 바뀌었습니다 — 다시 누르세요.',
  noReferencePrice: '아직 가격이 없습니다. 다시 시도하세요.',
  markStale: '가격이 최신이 아니었습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  enterTriggerPrice: '발동 가격을 입력하세요.',
  tpAboveEntryLong: '롱 포지션의 익절가는 진입가보다 높아야 합니다.',
  slBelowEntryLong: '롱 포지션의 손절가는 진입가보다 낮아야 합니다.',
  tpBelowEntryShort: '숏 포지션의 익절가는 진입가보다 낮아야 합니다.',
  slAboveEntryShort: '숏 포지션의 손절가는 진입가보다 높아야 합니다.',
  triggerAtMark: '발동 가격 {{px}}: 현재 가격과 같습니다 — 더 높거나 낮게 설정하세요.',
  priceOffTick: '가격 {{px}}: 호가 단위({{tick}})에 맞지 않습니다.',
  twapTimeBand: '총 시간을 5분에서 7일 사이로 설정하세요.',
  priorOrderFilled:
    '이전 주문이 체결되었습니다. 새 주문은 접수되지 않았습니다 — 다시 주문하기 전에 포지션을 확인하세요.',
  priorOrderResting:
    '이전 주문이 미체결 상태로 남아 있습니다. 새 주문은 접수되지 않았습니다 — 다시 주문하기 전에 미체결 주문을 확인하세요.',
  priorOrderFired:
    '이전 조건부 주문이 발동되었습니다. 새 주문은 접수되지 않았습니다 — 다시 주문하기 전에 미체결 주문과 포지션을 확인하세요.',
  priorOrderNotExecuted:
    '이전 주문은 체결되지 않았습니다({{reason}}) — 새로 주문하려면 다시 누르세요.',
  earlierOrderNotExecuted: '이전 주문은 체결되지 않았습니다({{reason}}).',
  priorCloseFilled:
    '이전 종료 주문이 체결되었습니다. 새 주문은 접수되지 않았습니다 — 더 종료하기 전에 포지션을 확인하세요.',
  priorCloseResting:
    '이전 종료 주문이 미체결 상태로 남아 있습니다. 새 주문은 접수되지 않았습니다 — 먼저 미체결 주문을 확인하세요.',
  priorCloseFired:
    '이전 종료 주문이 발동되었습니다. 새 주문은 접수되지 않았습니다 — 먼저 포지션을 확인하세요.',
  priorCloseNotExecuted:
    '이전 종료 주문은 체결되지 않았습니다({{reason}}) — 종료하려면 다시 누르세요.',
  earlierCloseNotExecuted: '이전 종료 주문은 체결되지 않았습니다({{reason}}). 포지션을 확인하세요.',
  positionClosed: '이미 종료된 포지션입니다.',
  accountModeReadFailed:
    '계정을 확인할 수 없습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  balanceReadFailed: '잔액을 확인할 수 없습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  signInToTradeMarket: '이 마켓에서 거래하려면 지갑으로 로그인하세요.',
  walletIsAgent:
    '이 주소는 Hyperliquid 계정이 아니라 API 지갑(에이전트)입니다. 이 지갑이 속한 계정을 연결하세요.',
  walletIsVault: '이 주소는 볼트입니다. 볼트를 소유한 계정을 연결하세요.',
  walletIsSubAccount: '이 주소는 하위 계정입니다. 주 계정을 연결하세요.',
  walletRoleReadFailed: '이 계정을 확인할 수 없습니다. 다시 시도하세요.',
  walletReconnectMismatch: '다른 계정의 지갑입니다. 다음 지갑을 연결하세요: {{wallet}}.',
  walletSignTimeout:
    '지갑 앱이 응답하지 않았습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  walletSignCancelled: '지갑 앱에서 취소했습니다. 아무것도 전송되지 않았습니다.',
  walletAccountMismatch:
    '연결된 지갑이 이 계정의 지갑이 아닙니다 — 지갑 앱에서 계정을 바꾼 뒤 다시 시도하세요.',
  walletSetupRetrying: '설정을 마무리하는 중…',
  venueTimeout:
    '요청이 거래소에 접수되었을 수 있습니다. 다시 시도하기 전에 주문, 포지션, 잔액을 확인하세요.',
  orderUnverified:
    '이 주문은 거래소에 접수되었을 수 있습니다. 다시 시도하기 전에 포지션과 미체결 주문을 확인하세요.',
  earlierUnverified:
    '이전 주문이 거래소에 접수되었을 수 있어 이 주문은 전송되지 않았습니다. 다시 시도하기 전에 포지션과 미체결 주문을 확인하세요.',
  spotPartlyFilled:
    '일부 체결: {{size}} 중 {{filled}}. 나머지는 체결되지 않았습니다. 보유 자산을 확인하세요.',
  spotUnverified:
    '이 주문은 거래소에 접수되었을 수 있습니다. 다시 시도하기 전에 보유 자산과 미체결 주문을 확인하세요.',
  earlierSpotUnverified:
    '이전 주문이 거래소에 접수되었을 수 있어 이 주문은 전송되지 않았습니다. 다시 시도하기 전에 보유 자산과 미체결 주문을 확인하세요.',
  sessionChanged: '로그인한 계정이 바뀌었습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  buildCannotTrade:
    '이 버전의 앱에서는 거래하거나 자금을 옮길 수 없습니다. 아무것도 전송되지 않았습니다.',
  surfaceBusy: '다른 요청을 아직 보내고 있습니다 — 잠시 후 다시 시도하세요.',
  withdrawUnconfirmed:
    '이 출금은 거래소에 접수되었을 수 있습니다. 다시 출금하기 전에 상태 확인을 누르세요.',
  withdrawAmbiguous:
    '이 출금은 거래소에 접수되었을 수 있습니다. 다시 보내지 말고 금액과 주소를 적어 고객지원에 문의하세요.',
  withdrawUnverified:
    '이전 출금이 거래소에 접수되었을 수 있습니다. 새로 전송된 것은 없습니다 — 고객지원에 문의하세요.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: '수량을 줄이거나 자금을 추가하세요.',
    minValue: '수량을 늘리세요.',
    reduceOnly: '포지션을 열거나 늘리려면 감소 전용을 끄세요.',
    postOnly: '시장 가격에서 더 먼 가격을 입력하거나 시장가로 주문하세요.',
    ioc: '다시 시도하거나 지정가로 주문하세요.',
    tick: '가격을 호가 단위에 맞추세요.',
    lot: '수량을 수량 단위에 맞추세요.',
    openInterest: '지금은 포지션을 줄이는 주문만 접수됩니다.',
    tooManyOrders: '먼저 미체결 주문을 몇 개 취소하세요.',
    rateLimited: '잠시 후 다시 시도하세요.',
    oracle: '마크 가격에 더 가까운 가격을 입력하세요.',
    maxPosition: '수량이나 레버리지를 줄이세요.',
    noLiquidity: '지정가 주문을 사용해 보세요.',
    spotBalance: '수량을 줄이세요.',
  },
  moveMarginFirst: '먼저 Hyperliquid에서 이 마켓으로 USDC를 옮긴 뒤 주문하세요.',
  spotIntentOnPerpSurface:
    '이전 현물 주문이 아직 확인되지 않았습니다. 아무것도 전송되지 않았습니다 — 먼저 현물 주문을 확인하세요.',
  marketNotInPerpsMeta:
    '지금은 이 무기한 마켓을 사용할 수 없습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  marketNotInSpotMeta:
    '지금은 이 현물 마켓을 사용할 수 없습니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  marketNotPerps: '무기한 마켓이 아닙니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  marketNotSpot: '현물 마켓이 아닙니다. 아무것도 전송되지 않았습니다 — 다시 시도하세요.',
  keyNotApproved:
    '지금은 이 기기의 거래 키를 승인받을 수 없습니다 — 거래는 이루어지지 않았습니다. 잠시 후 다시 시도하세요.',
  tooManyKeys:
    '이 계정에는 거래 키를 더 추가할 수 없습니다. Hyperliquid 웹사이트에서 API 지갑 하나를 삭제한 뒤 다시 시도하세요.',
  spotPairUnread:
    '지금은 거래소에서 이 현물 페어를 읽을 수 없습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  orderUnreadable:
    '주문의 가격이나 수량을 읽을 수 없습니다({{text}}) — 아무것도 서명되지 않았습니다.',
  pendingOrderUnreadable:
    '대기 중인 이 주문의 기록을 읽을 수 없습니다 — 아무것도 서명되지 않았습니다.',
  transferNotPrepared:
    '지금은 이체를 준비할 수 없습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  requestNotSecured:
    '이 요청을 기기에 저장하지 못했습니다 — 아무것도 전송되지 않았습니다. 다시 시도하세요.',
  withdrawalNotSecured:
    '이 출금을 기기에 저장하지 못했습니다 — 아무것도 전송되지 않았습니다. 다시 시도하세요.',
  marginChangeNotSecured:
    '이 증거금 변경을 기기에 저장하지 못했습니다 — 아무것도 전송되지 않았습니다. 다시 시도하세요.',
  settingNotSecured: '이 설정 변경을 기기에 저장하지 못했습니다 — 아무것도 전송되지 않았습니다.',
  earnNotSecured:
    '이 작업을 기기에 저장하지 못했습니다 — 아무것도 전송되지 않았습니다. 다시 시도하세요.',
  earlierOrderUnread: '이 기기에 끝나지 않은 주문이 있는지 확인하지 못했습니다 — 다시 시도하세요.',
  earlierEarnUnread:
    '이 기기에 끝나지 않은 예치 요청이 있는지 확인하지 못했습니다 — 다시 시도하세요.',
  accountTypeUnread:
    '지금은 거래소에서 계정 유형을 읽을 수 없습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  accountBalanceUnread:
    '지금은 거래소에서 계정 잔액을 읽을 수 없습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  balancesUnread:
    '지금은 거래소에서 잔액을 읽을 수 없습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  walletGone: '서명하려면 지갑을 다시 연결한 뒤 다시 시도하세요.',
  cancelUnconfirmed: '거래소가 취소를 확인해 주지 않았습니다 — 주문이 아직 유효할 수 있습니다.',
  cancelsUnconfirmed:
    '거래소가 취소를 확인해 주지 않았습니다 — 주문이 아직 유효할 수 있습니다. 미체결 주문을 확인하세요.',
  closeUnconfirmed: '거래소가 포지션 종료를 확인해 주지 않았습니다 — 잠시 후 포지션을 확인하세요.',
  closesUnconfirmed:
    '거래소가 포지션들의 종료를 확인해 주지 않았습니다 — 잠시 후 포지션을 확인하세요.',
  stopsUnconfirmed:
    '거래소가 TP/SL을 아직 확인해 주지 않았습니다 — 이 보호 장치를 믿기 전에 미체결 주문을 확인하세요.',
  stopsRefused: 'TP/SL이 접수되지 않았습니다: {{reason}}',
  priorSpotFilled:
    '이전 현물 주문이 거래소에서 이미 체결되었습니다 — 새 주문은 접수되지 않았습니다. 보유 자산을 확인하고, 더 주문하려면 다시 누르세요.',
  priorSpotResting:
    '이전 현물 주문이 거래소에서 대기 중입니다 — 새 주문은 접수되지 않았습니다. 미체결 주문을 확인하고, 더 주문하려면 다시 누르세요.',
  priorSpotFired:
    '이전 현물 주문이 거래소에서 처리되었습니다 — 새 주문은 접수되지 않았습니다. 미체결 주문과 보유 자산을 확인하고, 더 주문하려면 다시 누르세요.',
  laneTransferUnconfirmed:
    '이 마켓 계정으로 보낸 {{amount}} USDC 이체가 확인되지 않았으며 아직 처리될 수 있습니다 — 다른 것은 바뀌지 않았습니다. 다시 시도하기 전에 잔액을 확인하세요.',
  marginChangeUnconfirmed:
    '거래소가 이 증거금 변경을 확인해 주지 않았습니다 — 적용되었을 수도, 아닐 수도 있습니다. 다시 전송된 것은 없습니다. 요청은 거래소에서 곧 만료되니 약 1분 후 다시 시도하세요.',
  marginChangeUnverified:
    '이 포지션의 이전 증거금 조정을 거래소에서 아직 확인하고 있습니다. 다시 전송된 것은 없습니다. 요청은 거래소에서 곧 만료되며 잠금은 자동으로 풀립니다 — 약 1분 후 다시 시도하세요.',
  marginChangeExpired:
    '이 포지션의 이전 증거금 변경은 실행되지 않은 채 거래소에서 만료되었습니다 — 적용된 것도, 지금 다시 전송된 것도 없습니다. 새로 변경하려면 금액을 다시 입력하세요.',
  marginChangeExpiredUnclear:
    '이 포지션의 이전 증거금 변경은 거래소에서 만료되었지만, 거래소 기록만으로는 적용 여부를 확신할 수 없습니다. 지금 다시 전송된 것은 없습니다 — 포지션의 증거금을 확인한 뒤 금액을 다시 입력하세요.',
  marginChangeBeforeOrder:
    '이 마켓의 이전 증거금 조정이 아직 적용될 수 있어 거래소에서 확인하고 있습니다. 주문은 전송되지 않았습니다. 다시 확인하려면 다시 시도하세요. 포지션을 종료하거나 줄이는 것은 언제나 가능합니다.',
  marginChangeClockUnread:
    '이 포지션의 이전 증거금 조정을 확인할 수 없습니다 — 판단에 필요한 거래소 시각을 읽지 못했습니다. 다시 전송된 것은 없습니다. 다시 시도하세요.',
  marginChangeExpiryUnread:
    '이 포지션의 이전 증거금 조정을 확인할 수 없습니다 — 만료 여부를 판단할 거래소 시각을 읽지 못했습니다. 다시 전송된 것은 없습니다. 다시 시도하세요.',
  marginChangeRecordsUnread:
    '이 포지션의 이전 증거금 조정이 거래소에서 만료되었을 수 있지만, 이를 확인할 거래소 기록을 읽지 못했습니다. 다시 전송된 것은 없습니다. 다시 시도하세요.',
  marginChangeOldVersion:
    '이전 앱 버전에서 한 증거금 조정이 아직 해결되지 않았습니다 — 원래 요청이 거래소에 도착할 수 있습니다. 다시 전송된 것은 없습니다. 그 요청이 더 이상 실행될 수 없게 되면 잠금이 자동으로 풀립니다.',
  earnUnconfirmed:
    '거래소가 이 예치 요청을 확인해 주지 않았습니다 — 적용되었을 수도, 아닐 수도 있습니다. 다시 전송된 것은 없습니다. 요청은 거래소에서 곧 만료되니 약 1분 후 다시 시도하세요.',
  earnTransferUnseen:
    '{{amount}} USDC를 현물 잔액으로 옮겼지만 거래소에 아직 나타나지 않습니다 — 예치 요청은 전송되지 않았습니다. 잠시 후 다시 시도하세요.',
  usdcInSpot:
    'USDC는 현물 잔액에 있습니다. 현물에 남은 USDC는 자동으로 무기한 계정으로 돌아갑니다.',
  usdcReturnsFromSpot: '현물에 남은 USDC는 자동으로 무기한 계정으로 돌아갑니다.',
  earnMinimum: '1 USDC 이상 예치하세요.',
  earnPortfolio:
    '포트폴리오 증거금에서는 예치를 사용할 수 없습니다 — 거래소가 유휴 USDC를 자동으로 대출합니다.',
  earnExpired:
    '거래소가 이 예치 요청을 확인해 주지 않았고 요청은 만료되었습니다 — 적용된 것은 없습니다. 다시 시도하세요.',
  earnCancelled: '취소되었습니다 — 그 뒤로는 아무것도 전송되지 않았습니다.',
  supplyUnread: '예치 전에 거래소 정보를 읽지 못했습니다 — 예치 요청은 전송되지 않았습니다.',
  supplyNotSecured:
    '이 작업을 기기에 저장하지 못했습니다 — 예치 요청은 전송되지 않았습니다. 다시 시도하세요.',
  supplyNotSent: '예치 요청은 전송되지 않았습니다.',
  earnTransferUnconfirmed:
    '{{amount}} USDC 이체를 거래소가 확인해 주지 않았으며 아직 처리될 수 있습니다 — 다른 것은 바뀌지 않았습니다. 1분 후 다시 시도하세요.',
  earlierEarnApplied:
    '이전 요청이 뒤늦게 처리되었습니다 — 새로 전송된 것은 없습니다. 다시 시도하기 전에 잔액을 확인하세요.',
  earlierEarnUnconfirmed:
    '이전 예치 요청을 거래소가 아직 확인해 주지 않았습니다 — 새로 전송된 것은 없습니다. 1분 후 다시 시도하세요.',
  earlierTransferUnconfirmed:
    '이전 이체를 거래소가 아직 확인해 주지 않았습니다 — 새로 전송된 것은 없습니다. 1분 후 다시 시도하세요.',
  settingWaitsForOrder:
    '이 마켓의 주문을 거래소에서 아직 확인하고 있습니다 — 이 변경은 전송되지 않았습니다. 대기 중인 주문을 다시 확인한 뒤 다시 시도하세요. 포지션을 종료하거나 줄이는 것은 언제나 가능합니다.',
  restingOrdersUnread:
    '지금은 이 마켓의 미체결 주문을 거래소에서 확인할 수 없습니다 — 바뀐 것은 없습니다. 잠시 후 다시 시도하세요.',
  restingOrderInTheWay:
    '이 마켓의 미체결 주문이 바뀐 설정으로 체결될 수 있습니다 — 먼저 주문을 취소하거나 끝날 때까지 기다리세요. 바뀐 것은 없습니다. 포지션을 종료하거나 줄이는 것은 언제나 가능합니다.',
  marketOrdersUnread:
    '이 마켓에 끝나지 않은 주문이 있는지 확인하지 못했습니다 — 바뀐 것은 없습니다. 다시 시도하세요.',
  orderWaitsForSetting:
    '이 마켓의 레버리지나 증거금 모드 변경을 거래소가 아직 확인해 주지 않았습니다 — 이전 주문은 다시 전송되지 않았습니다. 변경 결과가 확인된 뒤 다시 시도하세요. 포지션을 종료하거나 줄이는 것은 언제나 가능합니다.',
  positionsUnread:
    '지금은 거래소에서 포지션을 읽을 수 없습니다 — 종료된 포지션은 없습니다. 잠시 후 다시 시도하세요.',
  openOrdersUnread:
    '지금은 거래소에서 미체결 주문을 읽을 수 없습니다 — 취소된 주문은 없습니다. 잠시 후 다시 시도하세요.',
  stopsUnread:
    '지금은 거래소에서 이 마켓의 TP/SL을 읽을 수 없습니다 — 바뀐 것은 없습니다. 잠시 후 다시 시도하세요.',
  stopsChanged:
    '이 마켓의 TP/SL이 거래소에서 바뀌었습니다 — 변경 사항은 적용되지 않았습니다. TP/SL을 다시 열어 확인한 뒤 다시 시도하세요.',
  deviceKeyMissing:
    '이 기기에는 승인된 거래 키가 없습니다 — 아무것도 서명되지 않았습니다. 먼저 이 기기에서 거래를 승인하세요.',
  marginUnseen:
    '옮긴 증거금이 거래소에 아직 나타나지 않습니다 — 다른 것은 바뀌지 않았습니다. 1분 후 다시 시도하세요.',
  marginMovedUnseen:
    '{{amount}} USDC를 {{dex}} 계정으로 옮겼지만 거래소에 아직 나타나지 않습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요. 쓰지 않는 증거금은 자동으로 USDC 잔액으로 돌아갑니다.',
  marginReturnedUnseen:
    '{{amount}} USDC를 USDC 잔액으로 옮겼지만 거래소에 아직 나타나지 않습니다 — 아무것도 전송되지 않았습니다. 잠시 후 다시 시도하세요. 쓰지 않는 증거금은 자동으로 USDC 잔액으로 돌아갑니다.',
  marginMoveUnconfirmed:
    '방금 이 마켓 계정으로 보낸 {{amount}} USDC 이체가 아직 확인되지 않았습니다 — 바뀐 것은 없습니다. 1분 후 다시 시도하세요.',
  withdrawBusy: '이미 출금을 전송하고 있습니다 — 잠시 후 다시 시도하세요.',
  withdrawalsUnread: '이 기기에 끝나지 않은 출금이 있는지 확인하지 못했습니다 — 다시 시도하세요.',
  withdrawLedgerUnread:
    '이 송금을 안전하게 처리하는 데 필요한 Hyperliquid 계정 내역을 읽지 못했습니다 — 아무것도 서명되지 않았습니다. 다시 시도하세요.',
  withdrawExpired:
    '거래소가 이 출금을 접수한 적이 없고 서명의 유효 시간도 지났습니다 — 출금된 것은 없습니다. 새로 출금할 수 있습니다.',
} satisfies LanguageTables['qel']['errors'];
