import { device, type Kept, type Native, type View } from './device';
import { habits } from './person';

const isNamed = ({ props: { accessibilityLabel: label } }: View, name: string | RegExp) =>
  typeof name === 'string' ? label === name : name.test(String(label));

const pressable = ['button', 'radio', 'tab', 'combobox'];
const patience = 15000;

/** A person with the app as a phone runs it. */
export async function phone(core: string, kept: Kept = new Map()) {
  const { views, happen, frame, failures } = device(core, kept);

  async function until<Found>(what: string, look: () => Found | undefined): Promise<Found> {
    for (const end = Date.now() + patience; Date.now() < end; await new Promise(next => setTimeout(next, 20))) {
      const found = look();
      if (found) return found;
    }
    const texts = views().flatMap(({ props }) => props['text'] ?? []);
    throw new Error(`Waited in vain for ${what}. There is: ${[...failures, ...texts].join(' | ')}`);
  }
  const find = (what: string | RegExp, is: (view: View) => boolean) => until(String(what), () => views().find(is));

  const hands = {
    async press(name: string | RegExp) {
      const takesIt = (view: View) => {
        const { accessibilityRole, role = accessibilityRole, accessibilityState: state } = view.props;
        return isNamed(view, name) && pressable.includes(String(role)) && !(state as Native | undefined)?.['disabled'];
      };
      happen(await find(name, takesIt), 'topClick');
    },
    async type(label: string, text: string) {
      const field = await find(label, view => view.name === 'AndroidTextInput' && isNamed(view, label));
      happen(field, 'topChange', { text, eventCount: 1 });
    },
  };
  const insets = { top: 24, right: 0, bottom: 16, left: 0 };
  happen(await find('the app', ({ name }) => name === 'RNCSafeAreaProvider'), 'topInsetsChange', { insets, frame });
  return {
    ...hands,
    ...habits(hands),
    failures,
    /** The phone dies, and is started again. */
    restart: () => phone(core, new Map(kept)),
    see: (words: string) => find(words, ({ props }) => props['text'] === words),
    miss: (words: string) => until(`no ${words}`, () => views().every(({ props }) => props['text'] !== words)),
    /** The camera's preview begins to show what it sees. */
    cameraOpens: async () => happen(await find('a camera', ({ name }) => name.endsWith('ExpoCamera')), 'topCameraReady'),
  };
}
