/*
 * Serves one benchmark page at a time, chosen by the hash of the address. The pages come in pairs:
 * one built from the app's own components, the other showing similar content with the toolkit's
 * plain parts, so that the app's share of the cost can be told apart. Both lists take their rows
 * from one generator, which keeps their texts equal. The maps and the bare shelf come from the
 * files beside this one.
 */
import { registerRootComponent } from 'expo';
import { type ReactNode, useState } from 'react';
import { ScrollView, Text, TextInput, View } from 'react-native';
import { Drawing } from '../../../src/platform/drawing';
import { BusinessActionRow } from '../../../src/ui/business/presentation';
import { Button } from '../../../src/ui/controls/Button';
import { Field } from '../../../src/ui/controls/Field';
import { BusinessVisualContext } from '../../../src/ui/look/visual';
import { BusinessFrame, BusinessPrimaryAction } from '../../../src/ui/page/BusinessFrame';
import { zunaIcons } from '../../../src/ui/tokens/zunaIcons';
import { BarePoints, Points } from './maps';
import { BareShelf } from './shelf';

/**
 * This handler and the two constants below live outside the components, so they stay the same
 * objects from one render to the next and don't make props look changed.
 */
const nothing = () => undefined;
const asKey = (key: string) => key;
const visual = { language: 'en', identity: '1', toolbar: null } as const;

type ListProps = { count: number };

/**
 * The index alone decides each row, so runs can be compared: 3 gives the id 3, Product 3 and 3.50
 * TJS.
 */
const goods = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: String(index), name: `Product ${index}`, price: `${index}.50 TJS` }));

const Goods = ({ count }: ListProps) =>
  goods(count).map(({ id, name, price }) => (
    <BusinessActionRow key={id} title={name} detail={price} icon="tag" onPress={nothing} />
  ));

const row = { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 82, borderBottomWidth: 1 } as const;

/** The same, from the toolkit's own parts. */
const BareGoods = ({ count }: ListProps) =>
  goods(count).map(({ id, name, price }) => (
    <View key={id} style={row}>
      <Drawing path={zunaIcons.tag} size={23} color="black" />
      <View style={{ flex: 1 }}>
        <Text>{name}</Text>
        <Text>{price}</Text>
      </View>
      <Drawing path={zunaIcons['chevron-right']} size={20} color="black" />
    </View>
  ));

const Page = ({ children }: { children: ReactNode }) => (
  <BusinessVisualContext value={visual}>
    <BusinessFrame t={asKey} title="Products" onRefresh={nothing}>
      {children}
    </BusinessFrame>
  </BusinessVisualContext>
);

/**
 * The name is state of the same component that holds the 200 rows, so a keystroke updates a page
 * full of goods. Save can be pressed once there is a name, and empties it again.
 */
function Form() {
  const [name, setName] = useState('');
  return (
    <Page>
      <Goods count={200} />
      <Field title="Name" value={name} onChange={setName} />
      <BusinessPrimaryAction>
        <Button title="Save" disabled={!name} onPress={() => setName('')} />
      </BusinessPrimaryAction>
    </Page>
  );
}

/**
 * The counterpart of the form above, with its state in the same place: 200 bare rows and an input,
 * without the frame and the button.
 */
function BareForm() {
  const [name, setName] = useState('');
  return (
    <ScrollView>
      <BareGoods count={200} />
      <TextInput value={name} onChangeText={setName} />
    </ScrollView>
  );
}

const List = () => (
  <Page>
    <Goods count={1000} />
  </Page>
);

const BareList = () => (
  <ScrollView>
    <BareGoods count={1000} />
  </ScrollView>
);

/**
 * These keys are the names that a hash may hold, so renaming a component here also changes the
 * address that opens it.
 */
const pages: Readonly<Record<string, () => ReactNode>> = { Form, BareForm, List, BareList, Points, BarePoints, BareShelf };

// The hash is read once, as the script starts: #BareList loses its first character and finds
// BareList. An empty or unknown hash opens List.
registerRootComponent(pages[location.hash.slice(1)] ?? List);
