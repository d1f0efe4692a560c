import type { LanguageTables } from '../../languageTables';

export const whatsNew = {
  title: 'Yang Baru',
  updateReadyTitle: 'Pembaruan siap',
  restartBusy: 'Selesaikan tindakan yang sedang berjalan dulu, lalu mulai ulang.',
  restartFailed:
    'Tidak dapat memulai ulang — pembaruan diterapkan saat Anda membuka aplikasi berikutnya.',
  releases: {
    b53: {
      title: 'Build 53',
      items: [
        'Order limit dapat memakai harga bid atau ask terbaik dengan BBO.',
        'Ringkasan akun Anda berada di atas posisi.',
        'Tutup semua posisi berdasarkan PnL, dengan satu target untuk seluruh akun.',
        'Penarikan punya tampilan baru dan buku alamat.',
        'Listing baru punya grafik, dan notifikasi mengabarkannya.',
        'Formulir order menjelaskan opsinya.',
      ],
    },
    b54: {
      title: 'Build 54',
      items: [
        'Order bersyarat dapat membuka posisi saat harga mark mencapai harga Anda.',
        'Atur ukuran order berdasarkan ukuran order atau margin awal.',
        'Pasar punya tab Forex.',
        'Grafik lebih luas dan menampilkan riwayat lebih lama.',
        'Bilah di atas grafik lebih ramping.',
        'Ringkasan akun dapat disembunyikan.',
        'Order dan penutupan disimpan di ponsel Anda. Jika jawaban hilang, semuanya diperiksa dan dicoba lagi.',
      ],
    },
    b55: {
      title: 'Build 55',
      items: [
        'Order Limit dan Market dijelaskan dengan ilustrasi.',
        'Seret grafik melewati bar pertamanya.',
        'Grafik tidak lagi menutupi daftar posisi.',
        'Ketuk nama posisi untuk membuka halaman tradingnya.',
      ],
    },
    b56: {
      title: 'Build 56',
      items: [
        'Pasar yang tidak tersedia di aplikasi kini memberi tahu, dan notifikasi listing membuka Pasar.',
      ],
    },
    b57: {
      title: 'Build 57',
      items: [
        'Penjelasan mempertahankan satu tinggi dari tab ke tab.',
        'Tombol Mid tidak lagi menutupi harga limit.',
      ],
    },
    b58: {
      title: 'Build 58',
      items: ['Tata letak penjelasan kembali benar.'],
    },
    b59: {
      title: 'Build 59',
      items: ['Usap ke bawah di mana saja pada lembar untuk menutupnya.'],
    },
    b60: {
      title: 'Build 60',
      items: [
        'Trading Spot dibuka dalam versi beta.',
        'Biaya, kepemilikan, dan aktivitas dompet Spot tampil di layar yang sudah Anda pakai.',
      ],
    },
    b61: {
      title: 'Build 61',
      items: ['Cubit untuk memperbesar grafik candle.', 'Statistik pasar tidak lagi terpotong.'],
    },
  },
  gotIt: 'Mengerti',
  restartNow: 'Mulai ulang sekarang',
  later: 'Nanti',
} satisfies LanguageTables['qel']['whatsNew'];
