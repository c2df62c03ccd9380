/*
 * Offers three yes-or-no rules and two texts on packing and handing over, all tied to the shared
 * `partner` by their entry names. Renaming one here changes which entry it is about, not just its
 * label.
 */
import { Notice } from '../../../ui/controls/Notice';
import { type StepProps, Switch, Texts } from './fields';

/** By which rules orders are prepared. */
export const FulfillmentStep = (props: StepProps) => {
  const { t } = props.desk.work;
  return (
    <>
      <Switch partner={props.partner} title={t('tolvar.partner.acceptDecline')} name="supports_accept_decline" />
      <Switch partner={props.partner} title={t('tolvar.partner.prepareFirst')} name="prepare_before_courier" />
      <Switch partner={props.partner} title={t('tolvar.partner.generalPhoto')} name="general_handoff_photo_required" />
      <Texts {...props} names={['packaging_instructions', 'handoff_instructions']} />
      <Notice text={t('tolvar.partner.policyTerms')} />
    </>
  );
};
