/*
 * Shows a source's labels and takes each away when its time is up. Time is counted from the moment
 * the data was mounted, on a clock that doesn't follow changes to the phone's time. One timer at a
 * time waits for the nearest end, and the render after it sets the next.
 */
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { deadline } from '../../base/deadline';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { buyerColors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { currentLabels, type DiscoverySource, discoveryText } from '../words/discovery';

type Props = { source: DiscoverySource; language: string; stale?: boolean };

/** What is new about a source, for as long as it is new by the server's clock. */
export function DiscoveryLabels(props: Props) {
  const { id, revision, server_time, discovery_labels } = props.source;
  // New data gets a new key and so a fresh start of the count; a redraw with the same data keeps
  // the old one.
  return <Labels key={identity(id, revision, server_time, discovery_labels)} {...props} />;
}

function Labels({ source, language, stale }: Props) {
  const [received] = useState(monotonicNow);
  const [now, setNow] = useState(received);
  const labels = stale ? [] : currentLabels(source, now - received);
  // With spans of 30000 and 90000 the first wait ends 30 seconds after receipt, and the next at
  // 90. Without labels the minimum is Infinity, and no timer is set.
  const next = received + Math.min(...labels.map(({ span }) => span));
  // After a stale spell now is still old, and next may have passed already. A layout effect runs
  // before painting, so an ended label needn't flash up.
  useLayoutEffect(() => {
    if (!Number.isFinite(next)) return undefined;
    return deadline(monotonicNow, next - monotonicNow(), () => setNow(monotonicNow()));
  }, [next]);

  if (!labels.length) return null;
  return (
    <View style={styles.row}>
      {labels.map(({ kind, span }) => (
        <ZunaText key={`${kind} ${span}`} style={styles.label}>
          {discoveryText(language, kind)}
        </ZunaText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  label: {
    paddingHorizontal: 7,
    paddingVertical: 3,
    borderRadius: 8,
    fontSize: 12,
    lineHeight: 18,
    color: buyerColors.text,
    backgroundColor: buyerColors.accent,
  },
});
