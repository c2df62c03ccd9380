import type { Language } from '../src/base/texts';
import { device, type View } from './device';
import type { Kept, Native } from './deviceFiles';
import { habits, until } from './person';
import { reader } from './words';

const is = (text: unknown, words: string | RegExp) => (typeof words === 'string' ? text === words : words.test(String(text)));

/** The name of a control, or the texts that are its name together. */
const namesOf = ({ props, children }: View): readonly unknown[] =>
  props['accessibilityLabel'] ? [props['accessibilityLabel']] : [props['text'], ...children.flatMap(namesOf)];

const pressable = ['button', 'radio', 'checkbox', 'tab', 'combobox'];

/** A person with the app as a phone runs it. */
export async function phone(core: string, language: Language, kept: Kept = new Map()) {
  const { views, touchable, happen, frame, failures } = device(core, language, kept);
  const read = reader(language);
  const isNamed = (view: View, name: string | RegExp) => namesOf(view).some(text => is(text, read.name(name)));
  const says = ({ props }: View, words: string) => is(props['text'], read.name(words));

  const inVain = (what: string | RegExp) => () => {
    const texts = views().flatMap(({ props }) => props['text'] ?? []);
    return `Waited in vain for ${what}. There is: ${[...failures, ...texts].join(' | ')}`;
  };
  const find = (what: string | RegExp, is: (view: View) => boolean, among = views) => until(() => among().find(is), inVain(what));

  /** What a finger reaches. Who sees the wheel turn waits: the page may be another in a moment. */
  const inReach = () => (views().some(({ name }) => name === 'AndroidProgressBar') ? [] : touchable());
  const hands = {
    async press(name: string | RegExp) {
      const takesIt = (view: View) => {
        const { accessibilityRole, role = accessibilityRole, accessibilityState: state } = view.props;
        return isNamed(view, name) && pressable.includes(String(role)) && !(state as Native | undefined)?.['disabled'];
      };
      happen(await find(name, takesIt, inReach), 'topClick');
    },
    async type(label: string, text: string) {
      const field = await find(label, view => view.name === 'AndroidTextInput' && isNamed(view, label), inReach);
      happen(field, 'topChange', { text, eventCount: 1 });
    },
  };
  const insets = { top: 24, right: 0, bottom: 16, left: 0 };
  happen(await find('the app', ({ name }) => name === 'RNCSafeAreaProvider'), 'topInsetsChange', { insets, frame });
  return {
    ...hands,
    ...habits(hands),
    failures,
    /** What the phone says for these English words. */
    says: read.text,
    /** Whether something is stored under a name like this. */
    keeps: (name: string) => [...kept.keys()].some(key => key.includes(name)),
    /** The phone dies, and is started again. */
    restart: () => phone(core, language, new Map(kept)),
    see: (words: string) => find(words, view => says(view, words)),
    miss: (words: string) => until(() => !views().some(view => says(view, words)), inVain(`no ${words}`)),
    /** A map begins to show its region. Tells which of the places that its style names hold no file. */
    async mapOpens() {
      const map = await find('a map', ({ name }) => name === 'MLRNMapView');
      happen(map, 'topDidFinishLoadingMap');
      const named = [...String(map.props['mapStyle']).matchAll(/"(file:[^"{]*)\{/g)].map(match => match[1]!);
      return { named, missing: named.filter(place => ![...kept.keys()].some(file => file.startsWith(place))) };
    },
    /** What the printer was given last. */
    printed: () => Buffer.from(kept.get('tray') ?? '', 'latin1'),
    /** What another app was given last. */
    shared: () => Buffer.from(kept.get('shared') ?? '', 'latin1'),
    /** The camera's preview begins to show what it sees. */
    cameraOpens: async () => happen(await find('a camera', ({ name }) => name.endsWith('ExpoCamera')), 'topCameraReady'),
  };
}
