import { createContext, type PropsWithChildren, type ReactElement, use, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { textIn, type Texts } from '../../base/texts';
import { BusinessHeader } from '../business/BusinessHeader';
import { Button, type ButtonProps } from '../controls/Button';
import { useTap } from '../controls/Foot';
import { Hidden } from '../controls/Hidden';
import { Press } from '../controls/Press';
import { RevealContext } from '../hooks/reveal';
import { useKeyed } from '../hooks/useKeyed';
import { b } from '../look/business';
import { MainActionContext, useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { businessName } from '../words/labels';
import { Frame, type FrameProps } from './Frame';
import {
  BuyerOrderSurfaceContext,
  type OrderSurfacePresentation,
  useBuyerOrderPresentation,
  useBuyerOrderSurface,
} from './orderSurface';

type Options = { open: boolean; show: () => void };

/** What stands in the menu is counted: an empty one needs no button. */
type Menu = Options & {
  count: (change: (pieces: number) => number) => void;
  /** Whether somebody has just opened it, and no piece has come into sight for that yet. */
  fresh: () => boolean;
};

const OptionsContext = createContext<Menu | undefined>(undefined);

/** The menu of a page's further actions, where the page has one. */
export const useBusinessOptions = (): Options | undefined => use(OptionsContext);

/** Whether the menu was opened since the key is what it is: what is heavy waits for that. */
export function useMenuSeen(key: string): boolean {
  const isOpen = useBusinessOptions()?.open === true;
  const [seen, see] = useKeyed(key, false);
  if (isOpen && !seen) see(true);
  return seen;
}

const optionsLabel: Texts = [
  'Additional actions',
  'Дополнительные действия',
  'Амалҳои иловагӣ',
  'Acciones adicionales',
  'Qo‘shimcha amallar',
];

export type BusinessFrameProps = FrameProps & {
  /** A line under the header. */
  summary?: string;
  /** What the main action decides on: another one renews it. */
  actionIdentity?: string;
  optionsEnabled?: boolean;
};

export function BusinessFrame(page: BusinessFrameProps) {
  return useBusinessVisual() ? <ManagedBusinessFrame {...page} /> : <Frame {...page} />;
}

function MainAction({ title, disabled, secondary, onPress }: NonNullable<OrderSurfacePresentation['action']>) {
  const { early, onPressIn } = useTap(title);
  return (
    <View style={styles.foot}>
      <Press
        testID="business-primary-action"
        label={title}
        disabled={disabled || early}
        onPressIn={onPressIn}
        onPress={onPress}
        style={[styles.main, secondary && styles.mainSecondary]}
        whenDisabled={disabled && styles.mainDisabled}
      >
        <ZunaText style={[styles.mainText, disabled && styles.muted]}>{title}</ZunaText>
      </Press>
    </View>
  );
}

const primary = 'business-primary';

/** A page with a menu for its further actions, and its one main action always at its foot. */
export function ManagedBusinessFrame({ summary, actionIdentity, optionsEnabled = true, ...page }: BusinessFrameProps) {
  const { title = '', back, toolbar, header, footer, pageKey, readIdentity, inactive = false } = page;
  const visual = useBusinessVisual();
  const view = identity(visual?.identity, pageKey ?? page.title, readIdentity, inactive);
  const surface = useBuyerOrderSurface(identity(view, actionIdentity), [primary], !inactive);
  const { title: heading, action } = surface.presentation ?? {};
  const [open, setOpen] = useKeyed(view, false, { remember: true });
  const [pieces, count] = useState(0);
  const opened = useRef(false);
  const options = useMemo(() => {
    const turn = (next: boolean) => {
      opened.current = next;
      setOpen(next);
    };
    const fresh = () => {
      const first = opened.current;
      opened.current = false;
      return first;
    };
    return { open, show: () => turn(true), toggle: () => turn(!open), count, fresh };
  }, [open, setOpen]);

  const tools = (
    <View style={styles.tools}>
      {toolbar ?? visual?.toolbar}
      {optionsEnabled && pieces > 0 && (
        <Press
          label={textIn(optionsLabel, visual?.language ?? 'en')}
          aria-expanded={open}
          onPress={options.toggle}
          style={[b.icon, styles.more]}
        >
          <ZunaIcon name="ellipsis" size={23} />
        </Press>
      )}
    </View>
  );
  const head = (
    <>
      <BusinessHeader title={heading ?? title} back={back} toolbar={tools} />
      {summary && <ZunaText style={styles.summary}>{businessName(summary, visual?.language ?? 'en')}</ZunaText>}
    </>
  );
  const foot = (
    <>
      {action && <MainAction {...action} />}
      {footer}
    </>
  );
  return (
    <BuyerOrderSurfaceContext value={surface.context}>
      <OptionsContext value={options}>
        <MainActionContext value={action !== undefined}>
          <Frame {...page} header={header ?? head} footer={foot} />
        </MainActionContext>
      </OptionsContext>
    </BuyerOrderSurfaceContext>
  );
}

/** What stands in the page's menu, where there is one. */
export function BusinessAdvanced({ active = true, children }: PropsWithChildren<{ active?: boolean }>) {
  const menu = use(OptionsContext);
  const count = active ? menu?.count : undefined;
  useLayoutEffect(() => {
    count?.(pieces => pieces + 1);
    return () => count?.(pieces => pieces - 1);
  }, [count]);
  const piece = useRef<View>(null);
  const reveal = use(RevealContext);
  const { open = false, fresh } = menu ?? {};
  useEffect(() => {
    if (open && fresh && piece.current) reveal(piece.current, fresh);
  }, [open, fresh, reveal]);
  if (!menu || !active) return children;
  return (
    <Hidden ref={piece} when={!open} style={styles.advanced}>
      {children}
    </Hidden>
  );
}

/** A button that opens the page's menu. */
export function BusinessOptionsAction({ title, disabled = false }: { title: string; disabled?: boolean }) {
  const options = useBusinessOptions();
  return <Button title={title} disabled={disabled || !options} onPress={options?.show} />;
}

type PrimaryProps = {
  /** A kit button. */
  children: ReactElement<ButtonProps>;
  active?: boolean;
  title?: string;
  /** What the press decides on. */
  intent?: string;
  /** The page's title while the action is at its foot. */
  heading?: string;
};

/** Lifts a button to the foot of the page. */
export function BusinessPrimaryAction({ children, active = true, title, intent, heading }: PrimaryProps) {
  const visual = useBusinessVisual();
  const { title: ownTitle, disabled = false, secondary, onPress } = children.props;
  const name = title ?? ownTitle;
  const action = active && visual && onPress && name.trim() ? { title: name, disabled, secondary, onPress, intent } : undefined;
  const lifted = useBuyerOrderPresentation(action ? primary : 'business-inactive', action && heading, action);
  return lifted ? null : children;
}

const styles = StyleSheet.create({
  tools: { flexDirection: 'row', alignItems: 'center' },
  // The dots end where the page below does.
  more: { marginRight: -10 },
  summary: { fontSize: 13, lineHeight: 19, color: colors.muted, marginHorizontal: 20, marginBottom: 8 },
  foot: { paddingHorizontal: 20, paddingVertical: 12, borderTopWidth: 1, borderColor: colors.border },
  main: {
    minHeight: 52,
    borderRadius: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.accent,
  },
  mainSecondary: { borderWidth: 1, borderColor: colors.border, backgroundColor: colors.surface },
  mainDisabled: { borderWidth: 0, backgroundColor: colors.pale },
  mainText: { fontSize: 16, lineHeight: 23, fontWeight: '600', textAlign: 'center' },
  muted: { color: colors.muted },
  advanced: { gap: 8 },
});
