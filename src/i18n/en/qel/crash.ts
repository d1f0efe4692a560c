export const crash = {
  title: 'Something went wrong',
  body: 'The error has been reported to us. Try again, or restart the app.',
  restart: 'Restart app',
  tryAgain: 'Try again',
} as const;
