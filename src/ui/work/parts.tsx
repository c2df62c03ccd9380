import { type ComponentProps, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { BusinessSection } from '../business/presentation';
import { Section } from '../business/Section';
import { ZunaText } from '../tokens/ZunaText';
import { w, wp } from './styles';

type Titled = { title: string; children: ReactNode };

export const WorkSection = (section: Titled) => (
  <BusinessSection {...section} style={w.section} titleStyle={w.sectionTitle} />
);

export const WorkMetric = ({ title, value }: { title: string; value?: string | null }) => (
  <View style={w.metric}>
    <ZunaText style={w.secondary}>{title}</ZunaText>
    <ZunaText style={w.metricValue}>{value ?? '—'}</ZunaText>
  </View>
);

function Disclosure(section: Omit<ComponentProps<typeof Section>, 'open' | 'onToggle'>) {
  const [open, setOpen] = useState(false);
  return <Section {...section} open={open} onToggle={() => setOpen(!open)} />;
}

/** Further details: they are made when they are opened, and gone when they are closed. */
export const WorkDisclosure = (section: Titled) => (
  <Disclosure {...section} keepMounted={false} style={w.disclosureButton} titleStyle={w.secondary} />
);

/** The same, but what stands in it lives on while it is closed. */
export const WorkMountedDisclosure = (section: Titled) => (
  <Disclosure {...section} style={w.disclosureButton} titleStyle={wp.detail} />
);
