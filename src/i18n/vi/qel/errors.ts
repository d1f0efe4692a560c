import type { LanguageTables } from '../../languageTables';

export const errors = {
  partlyFilledRestUnfilled:
    'Khớp một phần: {{filled}} / {{size}}. Phần còn lại không được khớp. Hãy kiểm tra vị thế.',
  partlyFilledThenEnded:
    'Khớp một phần: {{filled}} / {{size}}. Phần còn lại không được khớp ({{reason}}). Hãy kiểm tra vị thế.',
  enterAmount: 'Hãy nhập số tiền.',
  limitNeedsLive: 'Hiện chưa thể dùng lệnh giới hạn.',
  conditionalNeedsLive: 'Hiện chưa thể dùng lệnh có điều kiện.',
  tpslNeedsLive: 'Hiện chưa thể dùng TP/SL.',
  tpslOnReduceOnly: 'Không thể gắn TP/SL vào lệnh chỉ giảm.',
  priceMoved: 'Giá đã thay đổi — hãy chạm lại.',
  noReferencePrice: 'Chưa có giá. Hãy thử lại.',
  markStale: 'Giá đã cũ. Chưa có gì được gửi đi — hãy thử lại.',
  enterTriggerPrice: 'Hãy nhập giá kích hoạt.',
  tpAboveEntryLong: 'Với vị thế Long, giá chốt lời phải cao hơn giá vào lệnh.',
  slBelowEntryLong: 'Với vị thế Long, giá cắt lỗ phải thấp hơn giá vào lệnh.',
  tpBelowEntryShort: 'Với vị thế Short, giá chốt lời phải thấp hơn giá vào lệnh.',
  slAboveEntryShort: 'Với vị thế Short, giá cắt lỗ phải cao hơn giá vào lệnh.',
  triggerAtMark: 'Giá kích hoạt {{px}} bằng giá hiện tại — hãy đặt cao hơn hoặc thấp hơn.',
  priceOffTick: 'Giá {{px}} không phải bội số của bước giá ({{tick}}).',
  twapTimeBand: 'Hãy đặt tổng thời gian từ 5 phút đến 7 ngày.',
  priorOrderFilled:
    'Lệnh trước của bạn đã khớp. Chưa đặt lệnh mới — hãy kiểm tra Vị thế trước khi đặt lại.',
  priorOrderResting:
    'Lệnh trước của bạn đang mở. Chưa đặt lệnh mới — hãy kiểm tra Lệnh mở trước khi đặt lại.',
  priorOrderFired:
    'Lệnh có điều kiện trước của bạn đã kích hoạt. Chưa đặt lệnh mới — hãy kiểm tra Lệnh mở và Vị thế trước khi đặt lại.',
  priorOrderNotExecuted:
    'Lệnh trước của bạn không được khớp ({{reason}}) — chạm lại để đặt lệnh mới.',
  earlierOrderNotExecuted: 'Lệnh trước của bạn không được khớp ({{reason}}).',
  priorCloseFilled:
    'Lệnh đóng trước của bạn đã khớp. Chưa đặt lệnh mới — hãy kiểm tra Vị thế trước khi đóng thêm.',
  priorCloseResting:
    'Lệnh đóng trước của bạn đang mở. Chưa đặt lệnh mới — hãy kiểm tra Lệnh mở trước.',
  priorCloseFired:
    'Lệnh đóng trước của bạn đã kích hoạt. Chưa đặt lệnh mới — hãy kiểm tra Vị thế trước.',
  priorCloseNotExecuted: 'Lệnh đóng trước của bạn không được khớp ({{reason}}) — chạm lại để đóng.',
  earlierCloseNotExecuted:
    'Lệnh đóng trước của bạn không được khớp ({{reason}}). Hãy kiểm tra Vị thế.',
  positionClosed: 'Vị thế này đã đóng rồi.',
  accountModeReadFailed:
    'Không thể kiểm tra tài khoản của bạn. Chưa có gì được gửi đi — hãy thử lại.',
  balanceReadFailed: 'Không thể kiểm tra số dư của bạn. Chưa có gì được gửi đi — hãy thử lại.',
  signInToTradeMarket: 'Hãy đăng nhập bằng ví để giao dịch thị trường này.',
  walletIsAgent:
    'Địa chỉ này là ví API (agent), không phải tài khoản Hyperliquid. Hãy kết nối tài khoản sở hữu ví đó.',
  walletIsVault: 'Địa chỉ này là một vault. Hãy kết nối tài khoản sở hữu vault đó.',
  walletIsSubAccount: 'Địa chỉ này là tài khoản phụ. Hãy kết nối tài khoản chính.',
  walletRoleReadFailed: 'Không thể kiểm tra tài khoản này. Hãy thử lại.',
  walletReconnectMismatch: 'Ví đó thuộc tài khoản khác. Hãy kết nối {{wallet}}.',
  walletSignTimeout: 'Ứng dụng ví không trả lời. Chưa có gì được gửi đi — hãy thử lại.',
  walletSignCancelled: 'Đã hủy trong ứng dụng ví. Chưa có gì được gửi đi.',
  walletAccountMismatch:
    'Ví đang kết nối không phải ví của tài khoản này — hãy đổi tài khoản trong ứng dụng ví rồi thử lại.',
  walletSetupRetrying: 'Đang hoàn tất thiết lập…',
  venueTimeout:
    'Yêu cầu này có thể đã được sàn tiếp nhận. Hãy kiểm tra lệnh, vị thế và số dư trước khi thử lại.',
  orderUnverified:
    'Lệnh này có thể đã được sàn tiếp nhận. Hãy kiểm tra Vị thế và Lệnh mở trước khi thử lại.',
  earlierUnverified:
    'Một lệnh trước đó có thể đã được sàn tiếp nhận nên lệnh này chưa được gửi. Hãy kiểm tra Vị thế và Lệnh mở trước khi thử lại.',
  spotPartlyFilled:
    'Khớp một phần: {{filled}} / {{size}}. Phần còn lại không được khớp. Hãy kiểm tra Tài sản đang giữ.',
  spotUnverified:
    'Lệnh này có thể đã được sàn tiếp nhận. Hãy kiểm tra Tài sản đang giữ và Lệnh mở trước khi thử lại.',
  earlierSpotUnverified:
    'Một lệnh trước đó có thể đã được sàn tiếp nhận nên lệnh này chưa được gửi. Hãy kiểm tra Tài sản đang giữ và Lệnh mở trước khi thử lại.',
  sessionChanged: 'Tài khoản đăng nhập đã thay đổi. Chưa có gì được gửi đi — hãy thử lại.',
  buildCannotTrade:
    'Phiên bản ứng dụng này không thể giao dịch hay chuyển tiền. Chưa có gì được gửi đi.',
  surfaceBusy: 'Một thao tác khác vẫn đang được gửi — hãy đợi một chút rồi thử lại.',
  withdrawUnconfirmed:
    'Khoản rút này có thể đã được sàn tiếp nhận. Hãy chạm Kiểm tra trạng thái trước khi rút lại.',
  withdrawAmbiguous:
    'Khoản rút này có thể đã được sàn tiếp nhận. Đừng gửi lại — hãy liên hệ bộ phận hỗ trợ kèm số tiền và địa chỉ.',
  withdrawUnverified:
    'Một khoản rút trước đó có thể đã được sàn tiếp nhận. Chưa có gì mới được gửi đi — hãy liên hệ bộ phận hỗ trợ.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: 'Hãy giảm khối lượng hoặc nạp thêm tiền.',
    minValue: 'Hãy tăng khối lượng.',
    reduceOnly: 'Hãy tắt Chỉ giảm để mở hoặc tăng vị thế.',
    postOnly: 'Hãy đặt giá xa thị trường hơn hoặc dùng lệnh thị trường.',
    ioc: 'Hãy thử lại hoặc đặt lệnh giới hạn.',
    tick: 'Hãy chỉnh giá theo bước giá.',
    lot: 'Hãy chỉnh khối lượng theo kích thước lô.',
    openInterest: 'Hiện chỉ nhận các lệnh giảm vị thế.',
    tooManyOrders: 'Hãy hủy bớt lệnh mở trước.',
    rateLimited: 'Hãy đợi một chút rồi thử lại.',
    oracle: 'Hãy đặt giá gần giá đánh dấu hơn.',
    maxPosition: 'Hãy giảm khối lượng hoặc đòn bẩy.',
    noLiquidity: 'Hãy thử lệnh giới hạn.',
    spotBalance: 'Hãy giảm số lượng.',
  },
  moveMarginFirst:
    'Trước tiên hãy chuyển USDC vào thị trường này trên Hyperliquid, sau đó đặt lệnh.',
  spotIntentOnPerpSurface:
    'Một lệnh Spot trước đó chưa được xác nhận. Chưa có gì được gửi đi — hãy kiểm tra lệnh Spot trước.',
  marketNotInPerpsMeta:
    'Hiện chưa thể dùng thị trường Perps này. Chưa có gì được gửi đi — hãy thử lại.',
  marketNotInSpotMeta:
    'Hiện chưa thể dùng thị trường Spot này. Chưa có gì được gửi đi — hãy thử lại.',
  marketNotPerps: 'Đây không phải thị trường Perps. Chưa có gì được gửi đi — hãy thử lại.',
  marketNotSpot: 'Đây không phải thị trường Spot. Chưa có gì được gửi đi — hãy thử lại.',
  keyNotApproved:
    'Hiện chưa thể phê duyệt khóa giao dịch của thiết bị này — chưa có giao dịch nào. Hãy thử lại sau giây lát.',
  tooManyKeys:
    'Tài khoản này không còn chỗ cho thêm khóa giao dịch. Hãy xóa một ví API trên trang web của Hyperliquid, sau đó thử lại.',
  spotPairUnread:
    'Hiện chưa thể đọc cặp Spot này từ sàn — chưa có gì được gửi đi. Hãy thử lại sau giây lát.',
  orderUnreadable: 'Không đọc được giá hoặc khối lượng của lệnh ({{text}}) — chưa ký gì cả.',
  pendingOrderUnreadable: 'Không đọc được bản ghi của lệnh đang chờ này — chưa ký gì cả.',
  transferNotPrepared:
    'Hiện chưa thể chuẩn bị lần chuyển này — chưa có gì được gửi đi. Hãy thử lại sau giây lát.',
  requestNotSecured:
    'Không thể lưu yêu cầu này trên thiết bị — chưa có gì được gửi đi. Hãy thử lại.',
  withdrawalNotSecured:
    'Không thể lưu lần rút tiền này trên thiết bị — chưa có gì được gửi đi. Hãy thử lại.',
  marginChangeNotSecured:
    'Không thể lưu thay đổi ký quỹ này trên thiết bị — chưa có gì được gửi đi. Hãy thử lại.',
  settingNotSecured: 'Không thể lưu thay đổi cài đặt này trên thiết bị — chưa có gì được gửi đi.',
  earnNotSecured: 'Không thể lưu thao tác này trên thiết bị — chưa có gì được gửi đi. Hãy thử lại.',
  earlierOrderUnread:
    'Không thể xác minh trên thiết bị này có lệnh nào chưa hoàn tất hay không — hãy thử lại.',
  earlierEarnUnread:
    'Không thể xác minh trên thiết bị này có thao tác Earn nào chưa hoàn tất hay không — hãy thử lại.',
  accountTypeUnread:
    'Hiện chưa thể đọc loại tài khoản của bạn từ sàn — chưa có gì được gửi đi. Hãy thử lại sau giây lát.',
  accountBalanceUnread:
    'Hiện chưa thể đọc số dư tài khoản của bạn từ sàn — chưa có gì được gửi đi. Hãy thử lại sau giây lát.',
  balancesUnread:
    'Hiện chưa thể đọc số dư của bạn từ sàn — chưa có gì được gửi đi. Hãy thử lại sau giây lát.',
  walletGone: 'Hãy kết nối lại ví để ký, sau đó thử lại.',
  cancelUnconfirmed: 'Sàn chưa xác nhận việc hủy — lệnh có thể vẫn đang mở.',
  cancelsUnconfirmed:
    'Sàn chưa xác nhận việc hủy các lệnh này — chúng có thể vẫn đang mở. Hãy kiểm tra Lệnh mở.',
  closeUnconfirmed: 'Sàn chưa xác nhận lệnh đóng này — hãy kiểm tra Vị thế sau giây lát.',
  closesUnconfirmed: 'Sàn chưa xác nhận các lệnh đóng này — hãy kiểm tra Vị thế sau giây lát.',
  stopsUnconfirmed:
    'Sàn chưa xác nhận TP/SL — hãy kiểm tra Lệnh mở trước khi dựa vào lớp bảo vệ này.',
  stopsRefused: 'Chưa đặt TP/SL: {{reason}}',
  priorSpotFilled:
    'Lệnh Spot trước của bạn đã khớp trên sàn — chưa đặt lệnh mới. Hãy kiểm tra Tài sản đang giữ, rồi chạm lại nếu bạn muốn đặt thêm.',
  priorSpotResting:
    'Lệnh Spot trước của bạn đang chờ trên sàn — chưa đặt lệnh mới. Hãy kiểm tra Lệnh mở, rồi chạm lại nếu bạn muốn đặt thêm.',
  priorSpotFired:
    'Lệnh Spot trước của bạn đã được sàn xử lý xong — chưa đặt lệnh mới. Hãy kiểm tra Lệnh mở và Tài sản đang giữ, rồi chạm lại nếu bạn muốn đặt thêm.',
  laneTransferUnconfirmed:
    'Lần chuyển {{amount}} USDC vào tài khoản của thị trường này chưa được xác nhận và vẫn có thể hoàn tất — không có gì khác thay đổi. Hãy kiểm tra số dư trước khi thử lại.',
  marginChangeUnconfirmed:
    'Sàn chưa xác nhận thay đổi ký quỹ này — có thể đã hoặc chưa được áp dụng. Không có gì được gửi lại; yêu cầu sắp hết hạn trên sàn, hãy thử lại sau khoảng một phút.',
  marginChangeUnverified:
    'Một lần điều chỉnh ký quỹ trước đó của vị thế này vẫn đang được xác minh với sàn. Không có gì được gửi lại; yêu cầu sắp hết hạn trên sàn và sẽ tự mở khóa — hãy thử lại sau khoảng một phút.',
  marginChangeExpired:
    'Thay đổi ký quỹ trước đó của vị thế này đã hết hạn trên sàn mà không được thực hiện — chưa có gì được áp dụng và lúc này không có gì được gửi lại. Hãy nhập lại số tiền để thay đổi.',
  marginChangeExpiredUnclear:
    'Thay đổi ký quỹ trước đó của vị thế này đã hết hạn trên sàn, nhưng dữ liệu của sàn không loại trừ việc nó đã được áp dụng. Lúc này không có gì được gửi lại — hãy kiểm tra ký quỹ của vị thế rồi nhập lại số tiền.',
  marginChangeBeforeOrder:
    'Một lần điều chỉnh ký quỹ trước đó của thị trường này vẫn có thể được áp dụng — đang xác minh với sàn. Lệnh chưa được gửi; hãy thử lại để kiểm tra lần nữa. Việc đóng hoặc giảm vị thế không bao giờ bị chặn.',
  marginChangeClockUnread:
    'Không thể xác minh một lần điều chỉnh ký quỹ trước đó của vị thế này — không đọc được giờ của sàn để xét. Không có gì được gửi lại; hãy thử lại.',
  marginChangeExpiryUnread:
    'Không thể xác minh một lần điều chỉnh ký quỹ trước đó của vị thế này — không đọc được giờ của sàn để biết yêu cầu đã hết hạn chưa. Không có gì được gửi lại; hãy thử lại.',
  marginChangeRecordsUnread:
    'Một lần điều chỉnh ký quỹ trước đó của vị thế này có thể đã hết hạn trên sàn, nhưng không đọc được dữ liệu của sàn để xác nhận. Không có gì được gửi lại; hãy thử lại.',
  marginChangeOldVersion:
    'Một lần điều chỉnh ký quỹ từ phiên bản ứng dụng trước vẫn chưa ngã ngũ — yêu cầu ban đầu vẫn có thể đến sàn. Không có gì được gửi lại; khóa sẽ tự mở khi yêu cầu đó không thể thực hiện được nữa.',
  earnUnconfirmed:
    'Sàn chưa xác nhận thao tác Earn này — có thể đã hoặc chưa được áp dụng. Không có gì được gửi lại; yêu cầu sắp hết hạn trên sàn, hãy thử lại sau khoảng một phút.',
  earnTransferUnseen:
    'Đã chuyển {{amount}} USDC sang số dư Spot của bạn nhưng sàn chưa hiển thị — yêu cầu đăng ký chưa được gửi. Hãy thử lại sau giây lát.',
  usdcInSpot: 'USDC của bạn đang ở số dư Spot. USDC còn lại trong Spot sẽ tự động về Perps.',
  usdcReturnsFromSpot: 'USDC còn lại trong Spot sẽ tự động về Perps.',
  earnMinimum: 'Đăng ký tối thiểu 1 USDC.',
  earnPortfolio:
    'Earn không dùng được với ký quỹ danh mục — ở đó sàn tự động cho vay USDC nhàn rỗi của bạn.',
  earnExpired:
    'Sàn chưa xác nhận thao tác Earn này và yêu cầu đã hết hạn — chưa có gì được áp dụng. Hãy thử lại.',
  earnCancelled: 'Đã hủy — không có gì khác được gửi đi.',
  supplyUnread: 'Không thể đọc dữ liệu từ sàn trước khi đăng ký — yêu cầu đăng ký chưa được gửi.',
  supplyNotSecured:
    'Không thể lưu thao tác này trên thiết bị — yêu cầu đăng ký chưa được gửi. Hãy thử lại.',
  supplyNotSent: 'Yêu cầu đăng ký chưa được gửi.',
  earnTransferUnconfirmed:
    'Sàn chưa xác nhận lần chuyển {{amount}} USDC và nó vẫn có thể hoàn tất — không có gì khác thay đổi. Hãy thử lại sau một phút.',
  earlierEarnApplied:
    'Yêu cầu trước của bạn cuối cùng đã được thực hiện — chưa có gì mới được gửi đi. Hãy kiểm tra số dư trước khi thử lại.',
  earlierEarnUnconfirmed:
    'Một thao tác Earn trước đó vẫn chưa được sàn xác nhận — chưa có gì mới được gửi đi. Hãy thử lại sau một phút.',
  earlierTransferUnconfirmed:
    'Một lần chuyển trước đó vẫn chưa được sàn xác nhận — chưa có gì mới được gửi đi. Hãy thử lại sau một phút.',
  settingWaitsForOrder:
    'Một lệnh của thị trường này vẫn đang được xác minh với sàn — thay đổi này chưa được gửi; hãy kiểm tra lại lệnh đang chờ rồi thử lại. Việc đóng hoặc giảm vị thế không bao giờ bị chặn.',
  restingOrdersUnread:
    'Hiện chưa thể xác minh các lệnh đang chờ của thị trường này với sàn — không có gì thay đổi. Hãy thử lại sau giây lát.',
  restingOrderInTheWay:
    'Một lệnh đang chờ của thị trường này có thể khớp theo thiết lập mới — hãy hủy lệnh đó trước hoặc đợi lệnh kết thúc. Không có gì thay đổi. Việc đóng hoặc giảm vị thế không bao giờ bị chặn.',
  marketOrdersUnread:
    'Không thể xác minh thị trường này có lệnh nào chưa hoàn tất hay không — không có gì thay đổi. Hãy thử lại.',
  orderWaitsForSetting:
    'Sàn chưa xác nhận một thay đổi đòn bẩy hoặc chế độ ký quỹ của thị trường này — lệnh trước không được gửi lại; hãy thử lại khi thay đổi đã rõ. Việc đóng hoặc giảm vị thế không bao giờ bị chặn.',
  positionsUnread:
    'Hiện chưa thể đọc vị thế của bạn từ sàn — chưa đóng vị thế nào. Hãy thử lại sau giây lát.',
  openOrdersUnread:
    'Hiện chưa thể đọc lệnh mở của bạn từ sàn — chưa hủy lệnh nào. Hãy thử lại sau giây lát.',
  stopsUnread:
    'Hiện chưa thể đọc TP/SL của thị trường này từ sàn — không có gì thay đổi. Hãy thử lại sau giây lát.',
  stopsChanged:
    'TP/SL của thị trường này đã thay đổi trên sàn — thay đổi của bạn chưa được áp dụng. Hãy mở lại TP/SL để xem rồi thử lại.',
  deviceKeyMissing:
    'Thiết bị này chưa có khóa giao dịch được phê duyệt — chưa ký gì cả. Trước tiên hãy phê duyệt giao dịch trên thiết bị này.',
  marginUnseen:
    'Sàn chưa hiển thị khoản ký quỹ đã chuyển — không có gì khác thay đổi. Hãy thử lại sau một phút.',
  marginMovedUnseen:
    'Đã chuyển {{amount}} USDC sang {{dex}} nhưng sàn chưa hiển thị — chưa có gì được gửi đi. Hãy thử lại sau giây lát; ký quỹ không dùng đến sẽ tự động về số dư USDC của bạn.',
  marginReturnedUnseen:
    'Đã chuyển {{amount}} USDC về số dư USDC của bạn nhưng sàn chưa hiển thị — chưa có gì được gửi đi. Hãy thử lại sau giây lát; ký quỹ không dùng đến sẽ tự động về số dư USDC của bạn.',
  marginMoveUnconfirmed:
    'Lần chuyển {{amount}} USDC vào tài khoản của thị trường này lúc nãy vẫn chưa được xác nhận — không có gì thay đổi. Hãy thử lại sau một phút.',
  withdrawBusy: 'Một khoản rút đang được gửi — hãy đợi một chút rồi thử lại.',
  withdrawalsUnread:
    'Không thể xác minh trên thiết bị này có khoản rút nào chưa hoàn tất hay không — hãy thử lại.',
  withdrawLedgerUnread:
    'Không thể đọc lịch sử tài khoản Hyperliquid của bạn để bảo đảm cho lần gửi này — chưa ký gì cả. Hãy thử lại.',
  withdrawExpired:
    'Sàn chưa từng tiếp nhận khoản rút này và chữ ký đã hết hạn — chưa rút gì cả. Bạn có thể bắt đầu khoản rút mới.',
} satisfies LanguageTables['qel']['errors'];
