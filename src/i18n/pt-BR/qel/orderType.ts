import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro:
    'Uma ordem limite compra ou vende ao preço que você define ou melhor. Talvez nunca seja executada.',
  illustrationTitle: 'Ilustração',
  limitBuyIllustrationLabel: 'Ilustração da ordem limite (compra)',
  limitSellIllustrationLabel: 'Ilustração da ordem limite (venda)',
  legendLimitPrice: 'B/C-Preço limite',
  limitBuyText:
    'A ordem é executada quando o preço atual (A) cai até o preço limite (C) ou abaixo dele. Uma compra limite no preço atual ou acima dele é executada na hora; por isso, uma compra limite que fica aberta está abaixo do preço atual.',
  exampleLabel: 'Por exemplo:',
  limitBuyExample1:
    '1) O preço atual é 2.400(A). Uma compra limite a 1.500(C) só é executada quando o preço cai para <b>1.500(C) ou menos</b>.',
  limitBuyExample2:
    '2) O preço atual é 2.400(A). Uma compra limite a <b>3.000(B)</b> está acima do preço atual, então é executada na hora perto de 2.400.',
  limitSellText:
    'A ordem é executada quando o preço atual (A) sobe até o preço limite (B) ou acima dele. Uma venda limite no preço atual ou abaixo dele pode ser executada na hora; por isso, uma venda limite que fica aberta está acima do preço atual.',
  limitSellExample1:
    '1) O preço atual é 2.400 (A). Uma venda limite a 3.000 (B) só é executada quando o preço sobe para <b>3.000 (B) ou mais</b>.',
  limitSellExample2:
    '2) O preço atual é 2.400 (A). Uma venda limite a <b>1.500 (C)</b> está abaixo do preço atual, então é executada na hora perto de 2.400.',
  marketIntro: 'Uma ordem a mercado é executada na hora ao melhor preço disponível.',
  marketIllustrationLabel: 'Ilustração da ordem a mercado',
  marketText:
    'O preço atual é 2.400 (A). Uma ordem a mercado é executada na hora contra o outro lado do livro, ao <b>preço da contraparte</b>; por isso, o preço médio fica um pouco acima ou abaixo de 2.400 (A).',
  marketNoteText:
    'Em média, uma compra pode ser executada um pouco acima do preço atual, e uma venda, um pouco abaixo.',
  conditionalIntro:
    'Uma ordem condicional é ativada quando o preço de acionamento é alcançado. Use-a para realizar lucro ou limitar uma perda. Sua margem não é verificada quando você a cria. Ao ser acionada, o sistema a rejeita se a margem não for suficiente ou se ela passar do limite de posição.',
  conditionalLists:
    'Ordens condicionais ficam em Condicionais até serem acionadas; depois, em Básicas.',
  limitIllustrationTitle: 'Ilustração da condicional limite',
  marketIllustrationTitle: 'Ilustração da condicional a mercado',
  legendCurrent: 'A-Preço atual',
  legendStop: 'B/C-Preço stop',
  legendLimit: 'B1/B2/C1/C2-Preço limite',
  limitIllustrationText:
    'O preço atual é 2.400 (A). O preço stop pode estar acima dele, em 3.000 (B), ou abaixo, em 1.500 (C). Quando o preço alcança o preço stop, a ordem limite é ativada.',
  noteLabel: 'Observação:',
  limitNote1:
    '1) Tanto em compras quanto em vendas, o preço limite pode ficar abaixo ou acima do preço stop: o <a>preço stop B</a> pode ter o <b>preço limite B1</b>, menor, ou o <b>preço limite B2</b>, maior.',
  limitNote2:
    '2) A ordem limite não existe até o preço stop acioná-la, mesmo que o preço limite seja alcançado antes.',
  limitNote3:
    '3) Alcançar o preço stop só envia a ordem limite, que depois segue as próprias regras. Isso não significa que ela foi executada.',
  limitNote4: '4) O preço stop é o preço de marcação.',
  marketIllustrationText:
    'O preço atual é 2.400 (A). O preço stop pode estar acima dele, em 3.000 (B), ou abaixo, em 1.500 (C). Quando o preço alcança o preço stop, uma ordem a mercado é ativada.',
  marketNote: 'O preço stop é o preço de marcação.',
  twapIntro:
    'O preço médio ponderado pelo tempo (TWAP) é o preço médio ao longo de um período. Uma ordem TWAP distribui sua negociação pelo período que você escolhe, para que o preço médio dela acompanhe a média desse período.',
  twapTotalSize:
    'Tamanho total é o que você compra ou vende. O mínimo é de 100 USDC. O TWAP para quando todas as ordens dele foram criadas.',
  twapTotalTime: 'Tempo total é quanto o TWAP dura, de 5 minutos a 7 dias.',
  twapCostNote:
    'Custo é a margem para o tamanho inteiro com sua alavancagem atual. Ela é usada aos poucos, a cada ordem criada.',
  twapWhenTitle: 'Quando vale a pena usar o TWAP?',
  twapWhenIntro: 'O TWAP tende a conseguir um preço de execução melhor nestes casos:',
  twapWhenBullet1: ' · Ordem maior que a liquidez disponível no livro de ordens.',
  twapWhenBullet2:
    ' · Período de alta volatilidade esperada, sem tendência clara de alta ou de baixa.',
  twapIllustrationLabel: 'Ilustração do TWAP',
  twapIllustrationCaption: 'As ordens são criadas em intervalos regulares',
  twapOrderN: 'Ordem {{n}}',
  scaledIntro:
    'Uma ordem escalonada cria várias ordens limite ao longo de uma faixa de preço. Ela divide seu valor em ordens menores, criadas uma a uma, para mexer menos no mercado.',
  scaledFlat: 'Igual',
  scaledAscending: 'Crescente',
  scaledDescending: 'Decrescente',
  scaledRandom: 'Aleatória',
  scaledIllustrationLabel: 'Ilustração da ordem escalonada ({{name}})',
  scaledAxisSize: 'Tamanho',
  scaledAxisPrice: 'Preço',
  scaledFirstOrder: '1ª ordem',
  scaledLastOrder: 'Última ordem',
  scaledLastOrderFlat: 'última ordem',
  scaledFlatText:
    'Igual: todas as ordens têm o mesmo tamanho. Serve para um preço que você espera que fique dentro da faixa.',
  scaledAscendingText:
    'Crescente: os tamanhos crescem conforme o preço sobe. A última ordem tem o maior preço e o maior tamanho. Costuma ser usada para distribuir vendas e aumentar o preço médio delas.',
  scaledDescendingText:
    'Decrescente: os tamanhos crescem conforme o preço cai. A última ordem tem o menor preço e o maior tamanho. Costuma ser usada para distribuir compras e diminuir o preço médio delas.',
  scaledRandomText:
    'Aleatória: os tamanhos são sorteados dentro da variação que você informa, de até 10%.',
  sideBuy: 'Compra',
  sideSell: 'Venda',
} satisfies LanguageTables['qel']['orderType'];
