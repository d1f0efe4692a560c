declare module '@walletconnect/sign-client/dist/index.umd.js' {
  export { SignClient } from '@walletconnect/sign-client';
}

declare module '@walletconnect/react-native-compat';
