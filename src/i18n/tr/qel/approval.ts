import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: 'İşlem izni ver',
  body: "{{wallet}} içindeki iki tek seferlik imza, Vorlo'nun bu hesapta işlem yapmasına izin verir. Bu izinlerle para çekilemez.",
  agentLine: 'Bu cihaz için bir işlem anahtarı — yalnızca işlem yapar, parayı dışarı taşıyamaz.',
  feeLine: 'Vorlo aracı ücreti üst sınırı, işlem başına en fazla %{{pct}}.',
  cta: '{{wallet}} içinde onayla',
  working: '{{wallet}} bekleniyor…',
  pending: 'Henüz onaylanmadı — cüzdan uygulamanızı kontrol edip tekrar deneyin.',
  noSession: 'Önce cüzdanınızı yeniden bağlayın.',
  feeNotApproved:
    'İşlem anahtarınız onaylandı, ancak ücret onayı tamamlanmadı. İmzalamak için tekrar dokunun.',
  yourWallet: 'cüzdanınız',
} satisfies LanguageTables['qel']['approval'];
