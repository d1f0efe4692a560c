/** While nothing is drawn the address bar names a page that nobody opened: not a reload. */
export async function restartApp(): Promise<void> {
  location.replace('/');
}
