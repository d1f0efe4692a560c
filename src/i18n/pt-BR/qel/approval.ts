import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: 'Aprovar negociação',
  body: 'Duas assinaturas únicas em {{wallet}} permitem que o Vorlo negocie nesta conta. Nada aqui pode sacar.',
  agentLine: 'Uma chave de negociação para este aparelho — só negocia, não pode retirar fundos.',
  feeLine: 'O limite da taxa Vorlo, de no máximo {{pct}}% por negociação.',
  cta: 'Aprovar em {{wallet}}',
  working: 'Aguardando {{wallet}}…',
  pending: 'Ainda não aprovado — confira seu app de carteira e tente de novo.',
  noSession: 'Reconecte sua carteira primeiro.',
  feeNotApproved:
    'Sua chave de negociação foi aprovada, mas a aprovação da taxa não foi concluída. Toque de novo para assiná-la.',
  yourWallet: 'sua carteira',
} satisfies LanguageTables['qel']['approval'];
