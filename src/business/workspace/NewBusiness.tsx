/*
 * Shows the form that founds a business and then moves the person into it. The chosen country
 * decides which markets are read, and the chosen market gives the country and city of the request.
 * Name and description live in a draft, which also tells the leave guard whether there is unsaved
 * text. Sending runs through the command and, inside it, through the draft.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { nameIn } from '../../runtime/answers';
import { reason } from '../../runtime/bindings';
import { BusinessForm, BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { Discard, Unsaved } from '../../ui/page/unsaved';
import { useAwaited } from '../../ui/page/useAwaited';
import { useDraft } from '../../ui/page/useDraft';
import { usePages } from '../../ui/page/usePages';
import { businessFormCopy } from '../../ui/words/formCopy';
import { buyerCountryName, serviceCountryChoices } from '../../ui/words/territories';
import { TabPage, type TabProps } from '../desk';

/**
 * One object outside the component, so that each render hands the draft the same starting values.
 */
const nothing = { name: '', description: '' };

/** Founds a business in a market of the country where the person works. */
export function NewBusiness({ desk }: TabProps) {
  const { work } = desk;
  const command = useAwaited(desk.command);
  const { t, language, session, territory, actor } = work;
  const here = territory?.country;
  // Starts with the country of the person's territory, or with the first service country where
  // none is known.
  const [country, chooseCountry] = useState(here ?? serviceCountryChoices[0]!);
  // The country is part of the key as well as of the request, so another country is another list
  // and not a further page of the same one.
  const markets = usePages(
    identity(actor, country),
    work.personal,
    session.actor && ((api, page) => api.markets({ country_code: country, ...page })),
  );
  // Undefined until a market is chosen, which keeps the button disabled.
  const [market] = markets.chosen;
  const draft = useDraft({ actor }, 'new business', nothing);
  const { name, description } = draft.values;

  const create = () => {
    // A market of another country than the one now chosen is not sent: with country A in the field
    // and a market of B still at hand, a press does nothing.
    if (!market || market.country_code !== country) return;
    // Country and city both come from the market's record, so that they belong together.
    const { country_code, city_id } = market;
    // An empty description goes out as null. The body is put together before the command runs, so
    // later typing does not change what is sent.
    const body = { reason, name, description: description || null, country_code, city_id };
    void command.run(({ createBusiness }) => draft.sending(() => createBusiness(body)), founded => {
      // Nothing waits for this reload. Until the list has the new business, useFacts in
      // SellerWorkspace reads it by its id.
      work.businesses.reload();
      if (founded) desk.follow({ business: founded.id });
    });
  };
  return (
    <TabPage desk={desk}>
      <Unsaved dirty={draft.edited} stuck={command.pending} register={desk.registerLeaveGuard} discard={draft.reset} />
      <BusinessForm title={t('tolvar.businessSetup')}>
        <Notice text={t('tolvar.pointReviewBoundary')} />
        <BusinessSelectField
          title={businessFormCopy(language, 'country')}
          placeholder={businessFormCopy(language, 'country')}
          identity={identity(actor)}
          value={country}
          // Markets are read where the person works; elsewhere they would be refused.
          options={(here ? [here] : serviceCountryChoices).map(code => ({ value: code, label: buyerCountryName(code, language) }))}
          onChange={chooseCountry}
        />
        <RecordChoice title={businessFormCopy(language, 'market')} pages={markets} show={row => ({ title: nameIn(row, language) })} />
        <Field needed title={t('tolvar.businessName')} value={name} onChange={text => draft.change({ name: text })} />
        <Field multiline title={t('tolvar.businessDescription')} value={description} onChange={text => draft.change({ description: text })} />
        <Discard draft={draft} disabled={command.busy} />
        <BusinessPrimaryAction intent={identity(market?.id)}>
          <Button title={t('tolvar.createBusiness')} disabled={!market || !name || command.busy || command.pending} onPress={create} />
        </BusinessPrimaryAction>
      </BusinessForm>
    </TabPage>
  );
}
