import { bundleApp } from '../../e2e/bindings/bundle';

/**
 * Loads a module that uses the app's own connection, cache and stores. Node cannot read the phone's
 * modules: it gets those of a browser.
 */
export async function loadApp<Exports>(entry: string): Promise<Exports> {
  const settings = { API_BASE_URL: 'http://backend', HL_TESTNET: 'true' };
  const module = { exports: {} };
  new Function('module', await bundleApp(entry, 'cjs', settings))(module);
  return module.exports as Exports;
}
