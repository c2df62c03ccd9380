import { useEffect, useEffectEvent } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import type { WorkingPortrait } from '../../runtime/records/handoff';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { type Session, useRead } from '../../ui/page/useRead';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { accessLost } from '../../ui/words/recovery';

/** Whose portrait it has to be, and which one of theirs. */
type Sitter = { readonly id: string; readonly revision: string | number | null | undefined };

const largest = 65_536;
const types = ['image/png', 'image/jpeg', 'image/webp'];

/** A portrait as an image; fails when it is somebody else's, an older one, too large or no image. */
function portraitImage(portrait: WorkingPortrait, { id, revision }: Sitter): string {
  const { user_id, slot_id, portrait_revision, byte_length, content_type, content_base64 } = portrait;
  const isTheirs = (slot_id ?? user_id) === id && portrait_revision === revision;
  ensure(isTheirs && byte_length <= largest && types.includes(content_type), 'WORKING_PORTRAIT_INVALID');
  return `data:${content_type};base64,${content_base64}`;
}

type Props = {
  session: Session;
  sitter: Sitter;
  /** Asks for the portrait; without it nobody has one. */
  read: ((api: TolvarAPI) => Promise<WorkingPortrait>) | false;
  label: string;
  size?: number;
  /** The server no longer shows this person. */
  onRefused?: () => void;
};

/** The face of a person whom somebody is to recognise. It is read once, and again only when it couldn't be. */
export function Portrait({ session, sitter, read, label, size = 72, onRefused }: Props) {
  const key = identity(sitter.id, sitter.revision);
  const [found, find] = useKeyed(key, false);
  const { value: uri, failure } = useRead(
    key,
    { ...session, active: session.active && !found },
    read && (async api => portraitImage(await read(api), sitter)),
  );
  if (uri && !found) find(true);
  const refused = accessLost(failure);
  const tell = useEffectEvent(() => onRefused?.());
  useEffect(() => {
    if (refused) tell();
  }, [refused]);

  const shape = { width: size, height: size, borderRadius: size / 2 };
  if (uri) return <Image source={{ uri }} aria-label={label} style={shape} />;
  return (
    <View style={[shape, styles.nobody]}>
      <ZunaIcon name="user-round" size={size / 2} color={colors.muted} />
    </View>
  );
}

const styles = StyleSheet.create({
  nobody: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
});
