/*
 * Runs the app's built bundle in a context of its own and answers it as a phone's native side
 * would. While it loads, the bundle registers its entry points in a shared table, and the app is
 * then started through that table. From there each commit replaces the tree of views; a test reads
 * that tree and sends events back through the handler that the app registered. Requests go to the
 * test's core service. What has to outlive one run of the app is in the map that the caller passes
 * in.
 */
import { createHash, randomBytes, randomUUID, webcrypto } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createContext, runInContext } from 'node:vm';
import config from '../app.config';
import { ProductionProfileData } from '../src/session/release';
import { bodyOf, fetching, fileWindows, folders, type Kept, type Native, readers } from './deviceFiles';

// The native side of a phone, as far as tests need it. Nothing is drawn: what a person would see is in the tree of views.

export type View = { name: string; props: Native; instance: unknown; children: readonly View[] };
type Callable = Record<string, () => Record<string, (...facts: unknown[]) => void>>;

class Emitter {
  addListener = () => ({ remove: () => undefined });
}

/** A part of the native side: what of it is used here, and for the rest functions that do nothing and empty classes. */
const native = (own: Native = {}): Native =>
  new Proxy(own, {
    get(_, name) {
      // `then` has to stay undefined: with a function there that does nothing, awaiting a module
      // would call it and wait forever. A name listed with undefined counts as own, so
      // `digestAsync: undefined` reads as missing and not as a function that does nothing.
      if (name in own || typeof name === 'symbol' || name === 'then') return own[String(name)];
      return /^[A-Z]/.test(name) ? Emitter : () => undefined;
    },
  });

/** All modules of a kind by their names; null stands for one that no phone has. */
function modules(own: Record<string, Native | null>, common: Native = {}): (name: string) => Native | null {
  const made: Record<string, Native | null> = {};
  // A module is made once, so what the app sets on it is still there at the next lookup. A name
  // that isn't listed gets the common part alone, and where both parts have a name, the module's
  // own wins.
  return name => (made[name] ??= own[name] === null ? null : native({ ...common, ...own[name] }));
}

const everyOf = (get: (name: string) => unknown) => new Proxy({}, { get: (_, name) => get(String(name)) });
const allowed = async () => ({ granted: true, canAskAgain: true });
const sha256 = (data: Uint8Array | string) => createHash('sha256').update(data).digest();

/** What the app asks of Expo. Camera and library show one photo, new for each phone and too large for the secure store. */
function expoModules(languageTag: string, kept: Kept, core: string) {
  const picture = Buffer.concat([readFileSync('core/market/photos/dill.jpg'), randomBytes(200000)]);
  const photo = { uri: 'file:///cache/photo.jpg', base64: picture.toString('base64'), mimeType: 'image/jpeg' };
  return modules({
    ExpoUpdates: null,
    ZUNABusinessPrint: null,
    ExponentConstants: { manifest: JSON.stringify(config) },
    ExpoApplication: { applicationId: config.android?.package },
    ExpoLocalization: { getLocales: () => [{ languageTag }] },
    ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => undefined },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => kept.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void kept.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void kept.delete(key),
    },
    ExpoCrypto: {
      digestAsync: undefined,
      // The name of the algorithm is ignored: the hash is SHA-256 whatever was asked. It goes into
      // the caller's array, which needs room for 32 bytes, or `set` throws.
      digest: (_: string, digest: Uint8Array, data: Uint8Array) => digest.set(sha256(data)),
      digestStringAsync: async (_: string, text: string) => sha256(text).toString('hex'),
      getRandomValues: (bytes: Uint8Array) => webcrypto.getRandomValues(bytes),
      randomUUID,
    },
    ExpoCamera: {
      getCameraPermissionsAsync: allowed,
      ViewPrototypes: { ExpoCamera: { takePicture: async () => photo } },
    },
    FileSystem: folders(kept),
    ...fileWindows(kept),
    ExpoFetchModule: fetching(core, Emitter),
    ExponentImagePicker: {
      getMediaLibraryPermissionsAsync: allowed,
      launchImageLibraryAsync: async () => ({ canceled: false, assets: [photo] }),
    },
  });
}

/** What the app asks of React Native. The core service of the bundle is the one of the test. */
function reactModules(callable: Callable, core: string, kept: Kept) {
  const size = { width: 720, height: 1480, scale: 2, fontScale: 1 };
  const constants = { Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size }, initialAppState: 'active' };
  // The emitter is looked up at each call because the table is still empty when these modules are
  // made. The facts travel as one array: `tell('didReceiveNetworkData', 7, 'ok')` emits `[7,
  // 'ok']`.
  const tell = (event: string, ...facts: unknown[]) => callable['RCTDeviceEventEmitter']!()['emit']!(event, facts);
  async function sendRequest(method: string, url: string, id: number, named: [string, string][], data: Native, as: 'text' | 'base64') {
    // `fetch` refuses a GET that has a body, so none is passed, whatever the data holds.
    const body = method === 'GET' ? undefined : bodyOf(kept, data);
    // A form says itself where its parts end.
    const headers = named.filter(([name]) => typeof body === 'string' || !/^content-type$/i.test(name));
    try {
      const answer = await fetch(url.replace(ProductionProfileData.coreApiBaseUrl, `${core}/api`), { method, headers, body });
      // The app is told the address it asked for and not the one of the test. Status and headers
      // come first, then the data, then the end.
      tell('didReceiveNetworkResponse', id, answer.status, Object.fromEntries(answer.headers), url);
      tell('didReceiveNetworkData', id, as === 'base64' ? Buffer.from(await answer.arrayBuffer()).toString('base64') : await answer.text());
      tell('didCompleteNetworkResponse', id, null, false);
    } catch (failure) {
      // A failure while the body is read lands here as well, after the status was already told, so
      // such a request still gets its end.
      tell('didCompleteNetworkResponse', id, String(failure), false);
    }
  }
  return modules(
    {
      EXDevLauncher: null,
      ZUNABusinessPrint: null,
      AppState: { getCurrentAppState: (give: (state: object) => void) => give({ app_state: 'active' }) },
      NativeDOMCxx: { measureInWindow: (_: View, give: (...place: number[]) => void) => give(0, 0, 360, 40) },
      NativeMicrotasksCxx: { queueMicrotask },
      NativePerformanceCxx: { now: () => performance.now() },
      Networking: { sendRequest },
      ...readers(kept),
    },
    { getConstants: () => constants },
  );
}

/** Keeps the views that the app makes, and tells the app what happens to them. */
function createScreen() {
  const frame = { x: 0, y: 0, width: 360, height: 740 };
  // Kept by instance, because cloning makes a new view for the same instance. Without this each
  // commit would report the layout again.
  const placed = new Set<unknown>();
  let shown: readonly View[] = [];
  let send: (instance: unknown, event: string, facts: object) => void;

  const every = (views: readonly View[]): readonly View[] => views.flatMap(view => [view, ...every(view.children)]);
  /** All but what lies below a view of which this is so. */
  const except = (isOut: (props: Native) => boolean, views = shown): readonly View[] =>
    views.flatMap(view => (isOut(view.props) ? [] : [view, ...except(isOut, view.children)]));
  const happen = ({ instance }: View, event: string, facts: object = {}) => send(instance, event, facts);
  const place = (view: View) => {
    if (!view.props['onLayout'] || placed.has(view.instance)) return;
    placed.add(view.instance);
    // The event waits until the commit is over, so that the app isn't called back from inside
    // `completeRoot`.
    setTimeout(() => happen(view, 'topLayout', { layout: frame }));
  };
  const manager = native({
    registerEventHandler: (handler: typeof send) => void (send = handler),
    createNode: (_tag: number, name: string, _root: number, props: Native | null, instance: unknown): View => ({
      name,
      props: props ?? {},
      instance,
      children: [],
    }),
    cloneNode: (view: View) => ({ ...view }),
    cloneNodeWithNewChildren: (view: View) => ({ ...view, children: [] }),
    cloneNodeWithNewProps: (view: View, props: Native) => ({ ...view, props: { ...view.props, ...props } }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Native) => ({
      ...view,
      props: { ...view.props, ...props },
      children: [],
    }),
    // The list of children is replaced and not extended. A clone from `cloneNode` shares its list
    // with the view it came from, and pushing to that list would change the earlier tree too.
    appendChild: (view: View, child: View) => Object.assign(view, { children: [...view.children, child] }),
    createChildSet: () => [],
    appendChildToSet: (views: View[], view: View) => void views.push(view),
    completeRoot(_root: number, views: readonly View[]) {
      shown = views;
      every(views).forEach(place);
    },
  });
  return {
    manager,
    frame,
    happen,
    views: () => except(({ display }) => display === 'none'),
    /** Those that a finger reaches. */
    touchable: () => except(({ display, pointerEvents }) => display === 'none' || pointerEvents === 'none'),
  };
}

/** Starts the phone's bundle. PHONE names its folder; `npm test` sets it. */
export function device(core: string, language: string, kept: Kept) {
  const folder = process.env['PHONE'] ?? 'dist/phone';
  // The first .js file at any depth is taken, so the folder has to hold just one for the choice to
  // be certain.
  const bundle = readdirSync(folder, { recursive: true, encoding: 'utf8' }).find(name => name.endsWith('.js'))!;
  const callable: Callable = {};
  const failures: unknown[] = [];
  const { manager, ...screen } = createScreen();
  const react = reactModules(callable, core, kept);
  const timers = { setTimeout, clearTimeout, setInterval, clearInterval, setImmediate, clearImmediate, queueMicrotask };
  const world: Native = {
    ...timers,
    TextEncoder,
    console: native(),
    requestAnimationFrame: (draw: () => void) => setTimeout(draw, 16),
    cancelAnimationFrame: clearTimeout,
    nativeFabricUIManager: manager,
    nativeModuleProxy: everyOf(react),
    __turboModuleProxy: react,
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: Callable[string]) => void (callable[name] = get),
    RN$handleException: (failure: unknown) => failures.push(failure),
    expo: {
      EventEmitter: Emitter,
      NativeModule: Emitter,
      SharedObject: Emitter,
      SharedRef: Emitter,
      modules: everyOf(expoModules(language, kept, core)),
      getViewConfig: () => ({
        validAttributes: {},
        directEventTypes: { topCameraReady: { registrationName: 'onCameraReady' } },
      }),
    },
  };
  // The context has only the language's own globals and those listed above; this makes the same
  // object reachable under the name `global`.
  world['global'] = world;
  runInContext(readFileSync(join(folder, bundle), 'utf8'), createContext(world));
  // `AppRegistry` is in the table only after the bundle has run, so this line can't move up.
  callable['AppRegistry']!()['runApplication']!('main', { rootTag: 1 });
  return {
    ...screen,
    /** What the app failed at, though nobody may have seen it. */
    failures,
  };
}
