/*
 * Builds a page of the work app around Frame, with a header of its own and a foot for the main
 * action and the tabs. The content hands its main action up through WorkPrimarySurfaceContext:
 * useWorkPrimarySurface gives the context to provide and the presentation that arrived through it.
 * So an action written among the children is drawn in the footer, outside them. While none has
 * arrived, primary takes its place.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { Language } from '../../base/texts';
import { HeaderBar } from '../controls/HeaderBar';
import { Frame, type FrameProps } from '../page/Frame';
import { useWorkPrimarySurface, WorkPrimaryControl, WorkPrimarySurfaceContext } from '../page/WorkPrimaryAction';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy } from '../words/labels';
import { wp } from './styles';
import { WorkNav, type WorkNavItem } from './WorkNav';

const work: WorkNavItem = { id: 'work', label: 'work', icon: 'clipboard-check' };
const history: WorkNavItem = { id: 'history', label: 'history', icon: 'history' };
/**
 * The id and the label differ here: selected and onSelect go by "settings", the text by "profile".
 */
const settings: WorkNavItem = { id: 'settings', label: 'profile', icon: 'user-round' };

/**
 * Both lists have four tabs, so WorkNav doesn't count them as crowded. A fifth would bring in its
 * shorter names.
 */
const courierTabs: readonly WorkNavItem[] = [work, history, { id: 'account', label: 'account', icon: 'wallet' }, settings];
const runnerTabs: readonly WorkNavItem[] = [work, { id: 'observations', label: 'observations', icon: 'leaf' }, history, settings];

type HeaderProps = { title: string; subtitle?: string; back?: () => void; toolbar?: ReactNode; language?: string };

export const WorkPageHeader = ({ title, subtitle, back, toolbar, language = 'en' }: HeaderProps) => (
  <HeaderBar back={back} backLabel={businessCopy(language, 'back')} toolbar={toolbar} style={wp.header}>
    <ZunaText role="heading" aria-level={1} style={wp.title}>
      {title}
    </ZunaText>
    {subtitle && <ZunaText style={wp.subtitle}>{subtitle}</ZunaText>}
  </HeaderBar>
);

/**
 * header and footer are left out because WorkPage fills them itself.
 */
type Props = Omit<FrameProps, 'header' | 'footer'> & {
  language?: Language;
  /**
   * Only "COURIER" brings the courier's tabs; any other value gets the runner's.
   */
  role?: string;
  selected?: string;
  /** With it, the page has the tabs of its role. */
  onSelect?: (tab: string) => void;
  subtitle?: string;
  /** Stands at the foot while the content offers no main action. */
  primary?: ReactNode;
  /** What the main action belongs to, where that isn't the tab and the title. */
  presentationIdentity?: string;
  allowPrimary?: boolean;
};

/** A page of the work app: its main action and its tabs stay at its foot. */
export function WorkPage({
  language = 'en',
  role = 'KARVO',
  selected = 'work',
  onSelect,
  subtitle,
  primary,
  presentationIdentity,
  allowPrimary = true,
  children,
  ...frame
}: Props) {
  // These are read but not taken out of frame, so Frame still gets them. The empty title serves
  // the header alone.
  const { title = '', back, toolbar, readIdentity, pending } = frame;
  // A still page disables its tabs and takes no main action. A pending one gives up the action
  // only, and its tabs can be used.
  const still = Boolean(frame.busy || frame.inactive);
  const { context, presentation } = useWorkPrimarySurface(
    presentationIdentity || identity(readIdentity, selected, frame.title),
    allowPrimary && !still && !pending,
  );
  // An action from the content goes before primary. With neither, the foot has no place for an
  // action at all.
  const main = presentation?.action ? <WorkPrimaryControl action={presentation.action} /> : primary;
  return (
    <Frame
      {...frame}
      header={<WorkPageHeader language={language} title={title} subtitle={subtitle} back={back} toolbar={toolbar} />}
      footer={
        <>
          {main && <View style={wp.primary}>{main}</View>}
          {onSelect && (
            <WorkNav
              language={language}
              selected={selected}
              items={role === 'COURIER' ? courierTabs : runnerTabs}
              onSelect={onSelect}
              disabled={still}
            />
          )}
        </>
      }
    >
      <WorkPrimarySurfaceContext value={context}>{children}</WorkPrimarySurfaceContext>
    </Frame>
  );
}
