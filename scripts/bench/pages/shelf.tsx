import { Image, ScrollView, Text, View } from 'react-native';

const picture = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><circle cx="4" cy="4" r="4" fill="green"/></svg>')}`;

const tile = { width: '50%', padding: 6, gap: 4 } as const;

/** A page of goods with their pictures, from the toolkit's own parts. */
export const BareShelf = () => (
  <ScrollView>
    <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      {Array.from({ length: 20 }, (_, index) => (
        <View key={index} style={tile}>
          <Image source={{ uri: picture }} style={{ height: 112 }} />
          <Text>{`Dill ${index}`}</Text>
          <Text>Bahor Greens</Text>
          <Text>3.50 TJS / bunch</Text>
          <Text>Available to order</Text>
        </View>
      ))}
    </View>
  </ScrollView>
);
