import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BusinessActionRow, BusinessListField } from '../ui/business/presentation';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { useLook } from '../ui/look/useLook';
import { ErrorCard } from '../ui/page/ErrorCard';
import { RecordOptions } from '../ui/page/RecordChoice';
import type { Pages } from '../ui/page/usePages';
import type { IconName } from '../ui/tokens/zunaIcons';
import { businessCopy } from '../ui/words/labels';
import { useLanguage } from '../ui/words/language';

type Props<Row extends { readonly id: string }> = PropsWithChildren<{
  title: string;
  /** In the look of the work app. */
  icon?: IconName;
  /** What the open list is called, and its search. */
  list: string;
  search: string;
  /** Where the list belongs. What changes that stands above the list, as the children. */
  place?: string;
  pages: Pages<Row>;
  nameOf: (row: Row) => string;
  /** The ids that are chosen. They may stand on another page. */
  chosen: readonly string[];
  many?: boolean;
  /** The list closes as soon as something is chosen. */
  once?: boolean;
  disabled?: boolean;
  onPress: (id: string) => void;
}>;

/** Chooses from a list of the marketplace where only the ids of what is chosen are known. In the plain look the list stands open. */
export function IdsChoice<Row extends { readonly id: string }>({ title, icon = 'map-pin', list, search, place, pages, nameOf, chosen, many = false, once = false, disabled = false, onPress, children }: Props<Row>) {
  const { t, language } = useLanguage();
  const look = useLook().name;
  const isPlain = look === 'plain';
  const [open, show] = useState(false);
  const [last, remember] = useState<readonly Row[]>([]);
  const shown = pages.value ?? [];
  const known = chosen.flatMap(id => [...shown, ...last].find(row => row.id === id) ?? []);
  if (known.length !== last.length || known.some((row, index) => row !== last[index])) remember(known);
  const unnamed = chosen.length - known.length;
  const none = pages.value?.length === 0 ? t('qel.nothing') : businessCopy(language, 'choose');
  const names = [...known.map(nameOf), many && unnamed > 0 && `+${unnamed}`].filter(Boolean).join(' · ');
  const summary = [place, chosen.length > 0 ? names : none].filter(Boolean).join(' · ');
  if (!open && !isPlain)
    return (
      <>
        {look === 'work' ? (
          <BusinessActionRow icon={icon} title={names || title} detail={place || (names ? title : none)} label={`${title}: ${summary}`} onPress={() => show(true)} />
        ) : (
          <BusinessListField title={title} chosen={summary} onPress={() => show(true)} />
        )}
        {!pages.value && pages.failure !== undefined && <ErrorCard error={pages.failure} />}
      </>
    );
  return (
    <Card title={list}>
      {!isPlain && <Button secondary title={t('tolvar.back')} onPress={() => show(false)} />}
      {children}
      <View style={styles.options}>
        <RecordOptions
          title={title}
          search={search}
          empty={t('qel.nothing')}
          // From whatever page it is, back leads to the first.
          pages={{ ...pages, previous: pages.previous && (() => pages.look()) }}
          show={row => ({ title: nameOf(row) })}
          many={many}
          isChosen={({ id }) => chosen.includes(id)}
          disabled={disabled}
          onPress={({ id }) => {
            onPress(id);
            if (once) show(false);
          }}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ options: { gap: 8 } });
