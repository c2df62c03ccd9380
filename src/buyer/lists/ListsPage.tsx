/*
 * Wraps PageWindow with its own back label and a help button, so callers can't pass those two,
 * while title, footer and the rest go through unchanged. The help notices appear above the
 * children and push them down.
 */
import { type ComponentProps, useState } from 'react';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { PageWindow } from '../../ui/page/PageWindow';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { useLanguage } from '../../ui/words/language';
import { bs } from '../kit';
import { foodText } from '../words';

/** A window of a buyer's lists, with help on what they are for, and what not. */
export function ListsPage({ children, ...window }: Omit<ComponentProps<typeof PageWindow>, 'closeLabel' | 'toolbar'>) {
  const { t, language } = useLanguage();
  // Kept per mounted page: going from the lists to a chosen list mounts another ListsPage, where
  // help starts folded again.
  const [helps, help] = useState(false);
  return (
    <PageWindow
      {...window}
      closeLabel={t('tolvar.back')}
      toolbar={
        <Press label={t('tolvar.help')} aria-expanded={helps} onPress={() => help(!helps)} style={bs.iconButton}>
          <ZunaIcon name="circle-help" />
        </Press>
      }
    >
      {helps && (['repeatHelp', 'corporateHelp'] as const).map(key => <Notice key={key} text={foodText(language, key)} />)}
      {children}
    </PageWindow>
  );
}
