import type { ReactNode } from 'react';
import { View } from 'react-native';
import { HeaderBar } from '../controls/HeaderBar';
import { useWorkVisual } from '../look/work';
import { ZunaBrand } from '../tokens/ZunaBrand';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy } from '../words/labels';
import { workLabel } from '../words/workLabel';
import { w } from './styles';

type Props = { title: string; back?: () => void; toolbar?: ReactNode };

const brand = 'ZUNA Work';

/** The top of the work app's pages: its wordmark, and under it what the page is. */
export function WorkHeader({ title, back, toolbar }: Props) {
  const language = useWorkVisual()?.language ?? 'en';
  return (
    <HeaderBar back={back} backLabel={businessCopy(language, 'back')} toolbar={toolbar} style={w.header}>
      {title === brand ? (
        <View role="heading" aria-level={1} aria-label={brand} accessible>
          <ZunaBrand app="work" />
        </View>
      ) : (
        <>
          <ZunaBrand app="work" />
          <ZunaText role="heading" aria-level={1} style={w.pageTitle}>
            {workLabel(title, language)}
          </ZunaText>
        </>
      )}
    </HeaderBar>
  );
}
