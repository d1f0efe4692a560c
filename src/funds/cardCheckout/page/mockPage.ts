import { fmtUsd } from '@/lib/numberFormat';
import { TELL_APP } from '@/platform/tellApp';
import { colors } from '@/ui/tokens';
import { PAGE_MESSAGES, PAGE_STYLE } from './checkoutPage';

/** What preview builds show in place of a checkout. */
export const onrampMockHtml = (amountUsd: number): string => `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<title>Mock checkout</title>
<style>
${PAGE_STYLE}
body { padding: 24px; }
small, p { color: ${colors.text.secondary}; }
button { display: block; width: 100%; margin-top: 12px; padding: 14px; border: 0; border-radius: 8px; font: inherit; }
</style>
</head>
<body>
<small>DEV · CROSSMINT STAGING</small>
<h1>Add funds</h1>
<h2>${fmtUsd(amountUsd)}</h2>
<p>Mock checkout. The real Crossmint hosted page (card · Apple Pay → USDC to your wallet) loads here once the backend on-ramp session endpoint ships.</p>
<button onclick="tellApp('${PAGE_MESSAGES.completed}')">Pay (simulate success)</button>
<button onclick="tellApp('${PAGE_MESSAGES.cancel}')">Cancel</button>
<script>${TELL_APP}</script>
</body>
</html>`;
