/*
 * Leads a buyer through two steps on one page: first the goods and the kind of problem, then a
 * description in their own words. Both steps share one draft, kept under the order and its
 * revision, and its isDescribing flag picks the title, the action, the way back and the fields.
 * The list of goods opens and closes by a separate state. Details with a way to a replacement, and
 * whatever else stands around the order's problems, follow below in both steps.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { spoken } from '../../base/texts';
import { identity } from '../../base/ids';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { BuyerPage, type BuyerTabProps, type OrderAtHand } from '../desk';
import { comingLines, goodsName, lineOrdered } from '../facts';
import { cp, GoodsLine, os } from '../kit';
import { buyerIssueTitle, completionText } from '../words';
import { Around } from './cards';
import { reportText } from './texts';

/** What can be wrong with goods. */
const kinds = [['PRODUCT_DIFFERS', 'differs'], ['PRODUCT_MISSING', 'missing'], ['PRODUCT_DAMAGED', 'damaged']] as const;

/**
 * Holds the answers of both steps, so going back from the description loses neither the kind nor
 * the text.
 */
type Draft = {
  /**
   * Absent until goods are picked from the list; the first line stands in until then.
   */
  readonly line?: string | undefined;
  /**
   * The type is taken from the first entry of each row in kinds, so a new row there is allowed
   * here without a second edit. While it is absent the first step cannot be left.
   */
  readonly kind?: (typeof kinds)[number][0];
  readonly description: string;
  /** Its person has come to describing it. */
  readonly isDescribing: boolean;
};
/**
 * Serves as the starting draft and as the base when other goods are picked. It has no kind and no
 * line, so spreading it over nothing else clears both.
 */
const nothing: Draft = { description: '', isDescribing: false };

type IntroProps = { language: string; onReplacement: () => void };

/**
 * Stands inside the details of the report, where no case is open, and offers the way to the page
 * for replacements.
 */
const BuyerProblemIntro = ({ language, onReplacement }: IntroProps) => (
  <Card title={completionText(language, 'problems')}>
    <Notice text={completionText(language, 'noProblems')} />
    <Button secondary title={completionText(language, 'replacement')} onPress={onReplacement} />
  </Card>
);

/** Somebody tells what is wrong with goods of their order. Below stands what can be done about it. */
export function Report({ desk, at }: BuyerTabProps & { at: OrderAtHand }) {
  const { t, language, active, key } = desk.present;
  const { order } = at;
  const lines = comingLines(order);
  // The revision is part of the scope, so a draft begun for one state of the order is kept apart
  // from that of the next.
  const scope = identity(key, order.id, order.current_revision);
  const [draft, set] = useKeyed(scope, nothing);
  const [choosing, choose] = useState(false);
  // Merges into the latest draft, not the one from this render, so two changes in quick succession
  // do not undo each other.
  const change = (next: Partial<Draft>) => set(latest => ({ ...latest, ...next }));
  const { kind, description, isDescribing } = draft;
  // Falls back to the first line when nothing was picked, and also when the picked line is no
  // longer among those listed. With no lines at all it is undefined: a notice takes its place and
  // the next step stays disabled.
  const line = lines.find(({ id }) => id === draft.line) ?? lines[0];
  const say = spoken(reportText, language);
  return (
    <BuyerPage
      desk={desk}
      reads={[desk.order]}
      title={buyerIssueTitle(language, isDescribing ? 'description' : 'problem')}
      pageKey={String(isDescribing)}
      back={isDescribing ? () => change({ isDescribing: false }) : undefined}
      action={isDescribing ? { title: say('send'), disabled: true, onPress: () => undefined } : { title: say('next'), disabled: !active || !line || !kind, onPress: () => change({ isDescribing: true }) }}
    >
      {line ? (
        <GoodsLine
          line={line}
          language={language}
          scope={scope}
          enabled={active}
          name={goodsName(line.snapshot, language, t)}
          details={[lineOrdered(line, language)]}
          amount={buyerAmount(line.quantity.goods_subtotal, line.snapshot.currency_code, language)}
          end={<ZunaIcon name="chevron-down" size={20} />}
          onPress={() => choose(!choosing)}
        />
      ) : (
        <Notice text={t('tolvar.detailsUnavailable')} />
      )}
      {choosing &&
        lines.map(({ id, snapshot }) => (
          <Button
            userText
            key={id}
            title={goodsName(snapshot, language, t)}
            chosen={id === line?.id}
            onPress={() => {
              // Starts over from the empty draft, because kind and description were about the
              // goods chosen before. If PRODUCT_DAMAGED was marked for one line, picking another
              // leaves only the new line id, an empty description and the first step.
              set({ ...nothing, line: id });
              choose(false);
            }}
          />
        ))}
      {isDescribing ? (
        <>
          <Field multiline title={say('mismatch')} value={description} onChange={next => change({ description: next })} />
          <Button disabled secondary title={say('addPhoto')} />
          <Notice text={say('noPhotos')} />
          <View style={os.message}>
            <ZunaText style={os.body}>{say('unchanged')}</ZunaText>
          </View>
          <Notice text={say('unavailable')} />
        </>
      ) : (
        <>
          <ZunaText role="heading" style={os.heading}>
            {say('what')}
          </ZunaText>
          <Notice text={say('unavailable')} />
          {kinds.map(([each, name]) => (
            <Press key={each} label={say(name)} aria-selected={each === kind} onPress={() => change({ kind: each })} style={[cp.action, { minHeight: 52 }]}>
              <ZunaText style={[cp.body, { flex: 1 }, each === kind && { fontWeight: '700' }]}>{say(name)}</ZunaText>
              <ZunaIcon name={each === kind ? 'check' : 'chevron-right'} size={20} />
            </Press>
          ))}
        </>
      )}
      <DetailDisclosure title={t('tolvar.details')} identity={scope}>
        <BuyerProblemIntro language={language} onReplacement={() => desk.show('replace', order.id)} />
      </DetailDisclosure>
      <Around desk={desk} at={at} />
    </BuyerPage>
  );
}
