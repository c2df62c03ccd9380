/*
 * Records who receives the buyers' payments at this point and ties the application to that record.
 * There are two layers: the receiving instruction kept for the point, and the application's own
 * entries, which hold the typed proposal and the id and revision of the instruction in use. Saving
 * writes the instruction first and then hands the answer to `payTo`. An instruction that exists
 * already can be taken over without saving it again.
 */
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useRead } from '../../../ui/page/useRead';
import { setupText } from '../texts';
import { Entry, type StepProps, written } from './fields';

/** Who gets what buyers pay. */
export function PaymentStep({ desk, partner, application }: StepProps) {
  const { work, command, point } = desk;
  const { t, language, business } = work;
  const { at, entries, change, payTo, disabled, mayFill } = partner;
  // The answer is wrapped so that "nothing is set up" differs from "not read yet": `read.value` is
  // there in the first case with an empty `found`. Without a point or the permission nothing is
  // read, and the save button stays disabled.
  const read = useRead(at, work, point && work.can('payments_manage') && (async api => ({ found: await api.receivingInstructions(business, point.id) })));
  const instruction = read.value?.found;
  const currency = application.requirements?.currency_code ?? '';
  // What was typed comes before what is saved. `??` lets an empty text count as typed, so a
  // cleared field stays clear instead of jumping back to the saved name.
  const label = written(entries['proposed_recipient_label'] ?? instruction?.data.recipient_label ?? undefined);
  const identifier = written(entries['proposed_receiving_identifier'] ?? instruction?.data.receiving_identifier ?? undefined);
  // `point!` holds because the button needs `read.value`, which takes a point to get. The first
  // instruction is sent with expected revision 0, a later one with the revision that was read.
  const configure = () =>
    void command.run(
      api =>
        api.configureReceiving(business, point!.id, {
          expected_revision: instruction?.current_revision ?? 0,
          enabled: true,
          currency,
          method: 'PHONE_TRANSFER',
          recipient_label: label,
          receiving_identifier: identifier,
          evidence_class: 'NON_PRODUCTION',
          reason: 'PARTNER_CONFIGURE_EXACT_PAYMENT_RECIPIENT',
        }),
      made => made && payTo(made),
    );
  const isSaved = instruction?.data.recipient_label === label && instruction.data.receiving_identifier === identifier;
  // Both id and revision have to match. If the application names revision 2 and the instruction is
  // now at 3, it counts as not used, and the button for taking over the current one appears.
  const isUsed = instruction && entries['instruction_id'] === instruction.id && entries['instruction_revision'] === instruction.current_revision;
  return (
    <>
      {mayFill && !work.can('payments_manage') && <Notice tone="problem" text={t('tolvar.denied')} />}
      <Notice text={t('tolvar.partner.recipientIndependent')} />
      <Notice text={t('tolvar.partner.notBankVerified')} />
      <Entry needed partner={partner} title={t('tolvar.partner.recipientName')} value={label} onChange={text => change({ proposed_recipient_label: text })} />
      <Entry needed partner={partner} title={t('tolvar.partner.recipientPhone')} value={identifier} onChange={text => change({ proposed_receiving_identifier: text })} />
      <Value userText title={t('tolvar.currency')} value={currency} />
      {read.value && !isSaved && `${label}${identifier}`.trim() !== '' && <Notice text={setupText(language, 'recipientOpen')} />}
      {mayFill && (
        <Button
          secondary={isSaved}
          title={t('tolvar.partner.saveRecipient')}
          disabled={disabled || !read.value || !label.trim() || !identifier.trim() || !currency}
          onPress={configure}
        />
      )}
      {instruction && (
        <Card title={t('tolvar.partner.buyerRecipientPreview')}>
          <Value userText title={t('tolvar.partner.recipientName')} value={instruction.data.recipient_label} />
          <Value userText title={t('tolvar.partner.recipientPhone')} value={instruction.data.receiving_identifier} />
          <Value userText title={t('tolvar.currency')} value={instruction.data.currency} />
          {!isUsed && (
            <Button
              secondary
              title={t('tolvar.partner.useCurrentRecipient')}
              disabled={disabled}
              onPress={() => payTo({ instruction_id: instruction.id, revision: instruction.current_revision })}
            />
          )}
        </Card>
      )}
      <Notice text={t('tolvar.partner.prospectiveRecipient')} />
    </>
  );
}
