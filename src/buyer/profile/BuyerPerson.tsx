import { type ReactNode, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { type City, Evidence, formText, type Person, PersonFields, PhonePanel } from '../../onboarding';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import type { ProfilePlace, ProfileSection } from '../desk';
import { bs } from '../kit';
import { buyerProfileHeading, buyerText } from '../words';
import { Address, Addresses } from './Addresses';
import { ProfilePage, type SectionProps } from './ProfilePage';
import { buyerProfileProblem, sectionFor } from './rules';
import { BuyerProfileIndex } from './Sections';
import { buyerFormText } from './texts';

/** Saves what is typed, or says what that lacks, where it can be told. */
function useSave({ of, go }: SectionProps, section: ProfileSection, done?: () => void) {
  const { language } = useLanguage();
  const { profile, edited, overtaken, fields, command, save } = of;
  const [asked, ask] = useState(false);
  const problem = buyerProfileProblem(fields, false);
  const place = sectionFor(problem, !profile);
  // Whoever is led here from elsewhere reads at once what their profile lacks.
  const isLacking = profile?.data && place === section && buyerProfileProblem(profile.data, false) !== undefined;
  return {
    missing: problem && (asked || isLacking) ? buyerFormText(language, problem) : undefined,
    action: (!profile || edited) && {
      title: profile ? formText(language, 'save') : buyerFormText(language, 'start'),
      disabled: command.busy || command.pending || overtaken,
      onPress() {
        ask(true);
        if (!problem) save(done);
        else if (place !== section) go({ section: place });
      },
    },
  };
}

function Personal(props: SectionProps) {
  const { of, back, go } = props;
  const { language } = useLanguage();
  const isNew = !of.profile;
  // Whoever buys for the first time confirms their phone next.
  const save = useSave(props, 'personal', () => isNew && go({ section: 'contact' }));
  return (
    <ProfilePage of={of} title={buyerText(language, 'personal')} back={back} {...save}>
      <PersonFields of={of} names={['full_name', 'person_country_code', ...(isNew ? (['phone', 'phone_country_code'] as const) : [])]} />
      <Field title={buyerText(language, 'birth')} value={of.fields.birth_date} onChange={birth_date => of.edit({ birth_date })} />
    </ProfilePage>
  );
}

function Contact(props: SectionProps) {
  const { of, back } = props;
  const { language } = useLanguage();
  const { action, missing } = useSave(props, 'contact');
  // Whoever has shown that the phone is theirs goes on with what they came from.
  const onward = of.person?.phone?.verified === true && { title: buyerFormText(language, 'start'), disabled: false, onPress: back };
  return (
    <ProfilePage of={of} title={buyerText(language, 'contact')} back={back} missing={missing} action={action || onward}>
      <PersonFields of={of} names={['phone', 'phone_country_code']} />
      <PhonePanel of={of} />
    </ProfilePage>
  );
}

function Photo(props: SectionProps) {
  const { of, back } = props;
  const { language } = useLanguage();
  const title = buyerText(language, 'photo');
  const photos = of.person?.evidence?.filter(({ purpose }) => purpose === 'WORKING_PORTRAIT') ?? [];
  return (
    <ProfilePage of={of} title={title} back={back} {...useSave(props, 'photo')}>
      {photos.length === 0 && (
        <View style={{ alignItems: 'center', gap: 8, padding: 16 }}>
          <ZunaIcon name="user-round" size={60} />
          <ZunaText style={bs.muted}>{buyerFormText(language, 'noPhoto')}</ZunaText>
        </View>
      )}
      <Notice text={buyerText(language, 'photoHelp')} />
      <Evidence of={of} purpose="WORKING_PORTRAIT" title={title} photos={photos} />
    </ProfilePage>
  );
}

const sections = { personal: Personal, contact: Contact, addresses: Addresses, photo: Photo };

export type BuyerProfileProps = {
  back: () => void;
  /** What its person has come to tell: from there, back leads to where they were. */
  at?: ProfilePlace | undefined;
  /** Where they are shopping: a new address is at first there. */
  near?: City | undefined;
  languageControl?: ReactNode;
  /** Leads from the list of sections to the buyer's other places. */
  buyerNavigationFooter?: ReactNode;
  onAccess?: (() => void) | undefined;
};

const atIndex: ProfilePlace = {};

/** A person as a buyer: a list of what there is to tell, and a page for each of it. */
export function BuyerPerson({ of, back, at, near, languageControl, buyerNavigationFooter, onAccess }: BuyerProfileProps & { of: Person }) {
  const { language } = useLanguage();
  const [kept, keep] = useUnfinished<ProfilePlace | undefined>(of.session, 'profile', undefined);
  const [entry, enter] = useState(at);
  // Whoever is new begins with their name.
  const isNew = of.read.value !== undefined && !of.profile;
  const { section, address } = entry ?? kept ?? (isNew ? { section: 'personal' } : atIndex);
  // Whoever has gone on meanwhile isn't called back by a save that ends late.
  const view = useRef<ProfilePlace>(atIndex);
  useEffect(() => void (view.current = { section, address }), [section, address]);
  const go = (place: ProfilePlace) => {
    if (view.current.section !== section || view.current.address !== address) return;
    enter(undefined);
    keep(place.section || isNew ? place : undefined);
  };
  const leave = () => {
    keep(undefined);
    back();
  };
  const open = (place: ProfilePlace) => {
    of.goOn();
    go(place);
  };
  if (!section)
    return (
      <ProfilePage of={of} title={buyerProfileHeading(language)} back={leave} places={buyerNavigationFooter}>
        <BuyerProfileIndex language={language} onOpen={next => open({ section: next })} onAccess={onAccess} languageControl={languageControl} />
      </ProfilePage>
    );
  const isEntry = at?.section === section && (!address || at.address === address);
  const up = () => open(address ? { section } : atIndex);
  const props = { of, back: isEntry ? leave : up, go };
  if (address) return <Address key={address} {...props} id={address} near={near} />;
  const Section = sections[section];
  return <Section {...props} />;
}
