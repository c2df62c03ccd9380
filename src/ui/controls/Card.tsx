import { Children, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useLook } from '../look/useLook';
import { s } from '../tokens/styles';
import { ZunaText } from '../tokens/ZunaText';

type Props = PropsWithChildren<{ title?: string; /** The title is a name that a person gave. */ userText?: boolean }>;

export function Card({ title, userText, children }: Props) {
  const { styles, words } = useLook();
  return (
    <View style={styles.card}>
      {title && (
        <ZunaText role="heading" style={styles.heading}>
          {userText ? words.name(title) : words.label(title)}
        </ZunaText>
      )}
      {Children.map(children, child =>
        // What a condition leaves of an empty text is nothing to show.
        child === '' ? null : typeof child === 'string' || typeof child === 'number' ? (
          <ZunaText style={s.text}>{words.label(child)}</ZunaText>
        ) : (
          child
        ),
      )}
    </View>
  );
}
