import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { identity as identityOf } from '../../base/ids';
import { useKeyed } from '../hooks/useKeyed';
import { b } from '../look/business';
import { useBusinessVisual } from '../look/visual';
import { businessLabel } from '../words/labels';
import { Section } from './Section';

type Props = PropsWithChildren<{
  title: string;
  summary?: string | null;
  lead?: ReactNode;
  /** Whose section it is: opened for one, it is as at first for another. */
  identity: unknown;
}>;

/** A section that the person opens and closes. What stands in it lives on while it is closed. */
export function BusinessDetails({
  title,
  summary,
  lead,
  identity,
  defaultExpanded = false,
  children,
}: Props & { defaultExpanded?: boolean }) {
  const visual = useBusinessVisual();
  const key = identityOf(identity, visual?.identity);
  const [toggled, toggle] = useKeyed<boolean | undefined>(key, undefined, { remember: true });
  if (!visual) return children;
  const open = toggled ?? defaultExpanded;
  return (
    <Section
      title={title}
      lead={lead}
      summary={summary ? businessLabel(summary, visual.language) : undefined}
      open={open}
      onToggle={() => toggle(!open)}
      style={b.choice}
      titleStyle={b.choiceText}
    >
      {children}
    </Section>
  );
}

/** The same for any place, closed at first. */
export function DetailDisclosure({
  title,
  summary,
  lead,
  aside,
  identity,
  keepMounted,
  children,
}: Props & { aside?: ReactNode; keepMounted?: boolean }) {
  const [open, toggle] = useKeyed(identityOf(identity), false, { remember: true });
  return (
    <Section
      title={title}
      lead={lead}
      aside={aside}
      summary={summary ?? undefined}
      open={open}
      onToggle={() => toggle(!open)}
      titleStyle={styles.title}
      keepMounted={keepMounted}
    >
      {children}
    </Section>
  );
}

const styles = StyleSheet.create({ title: { fontSize: 14, lineHeight: 20, fontWeight: '600' } });
