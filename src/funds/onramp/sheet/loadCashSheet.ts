/**
 * The sheet, and the controller that it binds. The sheet must not import that one itself: what two
 * `import()` share comes with the sign-in.
 */
export async function loadCashSheet() {
  const [{ DepositCashSheet }, { fiatOnrampController }] = await Promise.all([
    import('./DepositCashSheet'),
    import('../purchase/appController'),
  ]);
  fiatOnrampController();
  return { default: DepositCashSheet };
}
