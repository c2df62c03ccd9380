// How the browser's app is cut into files: each import() has one of its own, which holds what is needed there alone.
// What is loaded already isn't loaded again, and what only several of them need is in the file of `shared`, which has
// to be loaded before them. By itself the bundler would put all of that into the first file.
const mark = '\0elsewhere';

const targets = (module, isAsync) =>
  [...module.dependencies.values()]
    .filter(({ absolutePath, data }) => absolutePath && Boolean(data.data.asyncType) === isAsync)
    .map(({ absolutePath }) => absolutePath);

/** The modules that a file would hold if it stood alone. */
function reach(modules, root) {
  const found = new Set([root]);
  for (const path of found)
    for (const next of targets(modules.get(path), false)) if (modules.has(next)) found.add(next);
  return found;
}

const common = sets => [...sets[0]].filter(each => sets.every(set => set.has(each)));

function place(modules, entry, shared) {
  const files = new Map([[entry, reach(modules, entry)]]);
  const askedBy = new Map([[entry, []]]);
  for (const [root, own] of files) {
    for (const path of own) {
      for (const next of targets(modules.get(path), true).filter(each => modules.has(each))) {
        if (!files.has(next)) files.set(next, reach(modules, next));
        askedBy.set(next, [...(askedBy.get(next) ?? []), root]);
      }
    }
  }

  /** What is loaded whenever a file is: itself, and what all the ways to it have in common. */
  const loaded = new Map([...files.keys()].map(root => [root, new Set(root === entry ? [entry] : files.keys())]));
  for (let changed = true; changed; ) {
    changed = false;
    for (const [root, ways] of askedBy) {
      if (root === entry) continue;
      const next = new Set([root, ...common(ways.map(way => loaded.get(way)))]);
      changed ||= next.size !== loaded.get(root).size;
      loaded.set(root, next);
    }
  }

  const homes = new Map();
  const guests = [];
  for (const path of modules.keys()) {
    const users = [...files.keys()].filter(root => files.get(root).has(path));
    if (!users.length) continue;
    const before = common(users.map(root => loaded.get(root)));
    const nearest = before.toSorted((one, other) => loaded.get(other).size - loaded.get(one).size)[0];
    const isShared = !users.includes(nearest) && loaded.get(shared)?.has(nearest) && nearest !== entry;
    const home = isShared ? shared : nearest;
    homes.set(path, home);
    if (!users.includes(home)) guests.push([home, path]);
  }
  return { homes, guests };
}

/** Wraps the serializer of a Metro configuration. */
exports.inChunks = (serialize, shared) => async (entry, polyfills, graph, options) => {
  const { platform } = graph.transformOptions;
  if (platform !== 'web' || !options.serializerOptions?.splitChunks) return serialize(entry, polyfills, graph, options);

  const { homes, guests } = place(graph.dependencies, entry, shared);
  const dependencies = new Map();
  for (const [path, module] of graph.dependencies) {
    const links = new Map();
    for (const [key, link] of module.dependencies) {
      const { absolutePath, data } = link;
      const isElsewhere = absolutePath && !data.data.asyncType && homes.get(absolutePath) !== homes.get(path);
      links.set(key, isElsewhere ? { ...link, absolutePath: absolutePath + mark } : link);
    }
    dependencies.set(path, { ...module, dependencies: links });
  }
  for (const [home, path] of guests)
    dependencies.get(home).dependencies.set(path, { absolutePath: path, data: { name: path, data: { asyncType: null } } });
  const createModuleId = (path, ...more) => options.createModuleId(path.replace(mark, ''), ...more);
  return serialize(entry, polyfills, { ...graph, dependencies }, { ...options, createModuleId });
};
