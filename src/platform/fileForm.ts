import { File } from 'expo-file-system';

/** A form that carries a file of this device, and the file's size. */
type FileForm = { readonly form: FormData; readonly bytes: number };

type LocalFile = { readonly uri: string; readonly name: string; readonly type: string };

/** Makes a form of texts and a file, or none when the file is gone. */
export type MakeFileForm = (texts: Readonly<Record<string, string>>, file: LocalFile) => Promise<FileForm | undefined>;

/** On a phone a form takes a file by its address. */
type NativeForm = FormData & { append(name: string, file: LocalFile): void };

export const fileForm: MakeFileForm = async (texts, { uri, name, type }) => {
  const file = new File(uri);
  if (!file.exists) return undefined;
  const form = new FormData() as NativeForm;
  for (const [field, text] of Object.entries(texts)) form.append(field, text);
  form.append('file', { uri, name, type });
  return { form, bytes: file.size };
};
