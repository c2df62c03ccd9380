import { SearchBox, type SearchProps } from '../controls/SearchBox';

export const BusinessSearch = (search: SearchProps) => <SearchBox {...search} />;

/** The same with the loupe after the text. */
export const InlineSearch = (search: Pick<SearchProps, 'label' | 'value' | 'onChange' | 'onSearch' | 'disabled'>) => (
  <SearchBox {...search} loupeLast />
);
