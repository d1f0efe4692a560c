import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: 'Bildirimler',
  body: 'Bir emir gerçekleştiğinde, bir pozisyon likidasyona yaklaştığında veya bir yatırma ulaştığında uyarı al — telefonun şimdi soracak.',
  depositTitle: 'Ulaşınca haber verilsin mi?',
  depositBody:
    'Yatırman ulaştığında, bir emir gerçekleştiğinde ve bir pozisyon likidasyona yaklaştığında Vorlo sana haber verir.',
  continue: 'Devam',
  notNow: 'Şimdi değil',
  notifyMe: 'Haber ver',
} satisfies LanguageTables['qel']['pushPrompt'];
