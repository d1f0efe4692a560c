/**
 * In a browser build the bundler gives the first page all that any two pages share, so each new
 * screen makes the sign-in slower. Here that code is parted in two: what the sign-in needs stays
 * with it, and the rest comes with the first page that wants it.
 */
const { createHash } = require('node:crypto');

/** What is asked for until the sign-in stands, wallet apps aside. If one is missing here, more is loaded, no less works. */
const FIRST =
  /\/src\/(app\/(\((tabs|qel)\)\/)?(_layout|index|welcome)\.tsx|auth\/(?!.*(externalWallet|ConnectWalletSheet)).*)$/;

/** Goes around the bundler's serializer, whose answer is the list of files. */
exports.splitPages = (serialize) => {
  const split = async (entry, preModules, graph, options) => {
    const built = await serialize(entry, preModules, graph, options);
    const common = built.artifacts?.find(({ filename }) => /\/__common-\w+\.js$/.test(filename));
    // A map would name the wrong lines of the parted file.
    if (!common || options.serializerOptions?.includeSourceMaps) return built;
    return { ...built, artifacts: part(built.artifacts, common, entry, graph, options) };
  };
  // The bundler looks here for a serializer of the project's own, and would call this one in a circle.
  return Object.assign(split, { __originalSerializer: serialize.__originalSerializer });
};

function part(artifacts, common, entry, graph, options) {
  const paths = new Set(common.metadata.modulePaths);
  const first = reachable(graph, [
    entry,
    // What is common has no file of its own that an import() could ask for.
    ...importedLater(graph).filter((path) => FIRST.test(path) || paths.has(path)),
  ]);
  const isLater = (path) => paths.has(path) && !first.has(path);

  const modules = modulesOf(common, graph, options);
  const fileOf = (name, wanted, end = '') => {
    const own = modules.filter(({ path }) => wanted(path));
    const source = own.map(({ code }) => code).join('\n') + end;
    const hash = createHash('md5').update(source).digest('hex');
    return {
      ...common,
      filename: common.filename.replace(/__common-\w+/, `${name}-${hash}`),
      metadata: { ...common.metadata, modulePaths: own.map(({ path }) => path) },
      source,
    };
  };
  const shared = fileOf('__pages', isLater);
  shared.metadata.isAsync = true;
  const pages = artifacts
    .filter(({ metadata }) => metadata.isAsync)
    .filter(({ metadata }) => [...reachable(graph, metadata.modulePaths)].some(isLater));
  const addresses = [shared, ...pages].map(({ filename }) => `/${filename}`);
  const start = fileOf(
    '__common',
    (path) => !isLater(path),
    `\n(${loadSharedFirst})(${JSON.stringify(addresses)});`,
  );

  const renamed = (name) => (name === common.filename ? start.filename : name);
  return [
    ...artifacts
      .filter((artifact) => artifact !== common)
      .map((artifact) => ({
        ...artifact,
        metadata: { ...artifact.metadata, requires: artifact.metadata.requires?.map(renamed) },
      })),
    start,
    shared,
  ];
}

/** Runs in the browser: puts itself before the function by which an `import()` gets its file. */
function loadSharedFirst([shared, ...pages]) {
  let load;
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    configurable: true,
    get: () => load,
    set(loadFile) {
      // One after the other: a page that is there before what it needs would be broken for good.
      load = (path) =>
        pages.includes(path) ? loadFile(shared).then(() => loadFile(path)) : loadFile(path);
    },
  });
}

/** The serializer writes them in the order of their numbers. */
function modulesOf({ source, metadata }, { transformOptions }, { createModuleId }) {
  const context = { platform: transformOptions.platform, environment: 'client' };
  const numbered = metadata.modulePaths
    .map((path) => ({ path, id: createModuleId(path, context) }))
    .sort((one, other) => one.id - other.id);
  const codes = source.split(/\n(?=__d\()/);
  return numbered.map(({ path, id }, index) => {
    const code = codes[index];
    if (!code?.includes(`,${id},`) || codes.length !== numbered.length) {
      throw new Error('The bundler writes its files in another way: see scripts/splitPages.js.');
    }
    return { path, code };
  });
}

/** The files that some `import()` names. */
function importedLater(graph) {
  const modules = [...graph.dependencies.values()];
  const named = modules.flatMap(({ dependencies }) => [...dependencies.values()]);
  return [...new Set(named.filter(isLazy).map(({ absolutePath }) => absolutePath))];
}

/** All that these files import, without what an `import()` brings. */
function reachable(graph, paths) {
  const found = new Set(paths);
  for (const path of found) {
    for (const dependency of graph.dependencies.get(path)?.dependencies.values() ?? []) {
      if (dependency.absolutePath && !isLazy(dependency)) found.add(dependency.absolutePath);
    }
  }
  return found;
}

const isLazy = ({ absolutePath, data }) => Boolean(absolutePath && data.data.asyncType);
