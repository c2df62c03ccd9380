/*
 * Puts the reasons why goods are unavailable behind a button that opens and closes them. Without
 * reasons there is no button either.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { Blockers } from '../../ui/controls/Blockers';
import { Press } from '../../ui/controls/Press';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Blocker } from '../../ui/words/blockers';
import type { Translate } from '../../ui/words/language';
import { bs } from '../kit';

/**
 * Used both as the label of the button and as its visible text, so the two can't differ.
 */
const why: Texts = ['Why unavailable', 'Почему недоступно', 'Чаро дастнорас аст', 'Por qué no está disponible', 'Nega mavjud emas'];

/** Folded away: why goods can't be had. */
export function BuyerCatalogueBlockers({ values, t, language }: { values: readonly Blocker[] | null | undefined; t: Translate; language: string }) {
  // Stands before the early return because React needs the same hooks in each render, even when
  // the reasons come or go.
  const [open, fold] = useState(false);
  // Null, undefined and an empty list are treated alike.
  if (!values?.length) return null;
  return (
    <>
      <Press label={textIn(why, language)} aria-expanded={open} onPress={() => fold(!open)} style={[bs.row, { minHeight: 44 }]}>
        <ZunaIcon name="circle-help" size={18} />
        <ZunaText style={bs.muted}>{textIn(why, language)}</ZunaText>
        <View style={open && { transform: [{ rotate: '180deg' }] }}>
          <ZunaIcon name="chevron-down" size={16} />
        </View>
      </Press>
      {open && <Blockers values={values} t={t} audience="BUYER" language={language} />}
    </>
  );
}
