import { StyleSheet } from 'react-native';
import { SearchBox, type SearchProps } from '../controls/SearchBox';

export const BusinessSearch = (search: SearchProps) => <SearchBox {...search} />;

/** The same with the loupe after the text. */
export const InlineSearch = (search: Pick<SearchProps, 'label' | 'value' | 'onChange' | 'onSearch' | 'disabled'>) => (
  <SearchBox {...search} style={styles.loupeLast} />
);

const styles = StyleSheet.create({ loupeLast: { flexDirection: 'row-reverse', paddingLeft: 14 } });
