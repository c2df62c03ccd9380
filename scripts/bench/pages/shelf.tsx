import { Image, Pressable, ScrollView, Text, View } from 'react-native';

/** The benchmark lays it there: the same picture as the app's. */
declare const picture: string;

const styles = {
  tile: { width: '50%', padding: 6, gap: 4 },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  open: { minWidth: 44, minHeight: 44, alignItems: 'center', backgroundColor: '#FFD43B', borderRadius: 12 },
} as const;

/** A page of goods with their pictures, from the toolkit's own parts. */
export const BareShelf = () => (
  <ScrollView>
    <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      {Array.from({ length: 20 }, (_, index) => (
        <View key={index} style={styles.tile}>
          <Image source={{ uri: picture }} resizeMode="contain" style={{ height: 112 }} />
          <Text>{`Dill ${index}`}</Text>
          <Text>Bahor Greens</Text>
          <View style={styles.line}>
            <Text>3.50 TJS / bunch</Text>
            <Pressable style={styles.open}>
              <Text>+</Text>
            </Pressable>
          </View>
          <Text>Available to order</Text>
        </View>
      ))}
    </View>
  </ScrollView>
);
