import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: 'Pembaruan Jenis Akun',
  body: 'Hyperliquid menawarkan akun terpadu: satu saldo USDC untuk Spot dan Perps, tanpa transfer di antaranya. Jadikan akun ini terpadu? Ini pilihan sekali untuk akun baru — Anda juga dapat mempertahankan saldo Spot dan Perps terpisah.',
  continue: 'Gunakan akun terpadu',
  keepSeparate: 'Pertahankan saldo terpisah',
  switchTitle: 'Beralih ke akun terpadu?',
  switchBody:
    'Satu saldo USDC untuk Perps, Spot, dan Earn — tanpa transfer di antaranya, dan margin dipakai bersama di semua pasar. Hyperliquid menyarankan ini untuk semua akun. Ini tidak dapat dibatalkan.',
  switchCta: 'Beralih',
  notNow: 'Nanti saja',
} satisfies LanguageTables['qel']['accountType'];
