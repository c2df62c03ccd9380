import { browserTable } from './browserTable';
import type { MakeFileForm } from './fileForm';

const files = browserTable('files');

/** A picked file lies in the browser's own database under its address. */
export const fileForm: MakeFileForm = async (texts, { uri, name, type }) => {
  const file = await files.get(uri);
  if (!(file instanceof Blob)) return undefined;
  const form = new FormData();
  for (const [field, text] of Object.entries(texts)) form.append(field, text);
  form.append('file', new File([file], name, { type }));
  return { form, bytes: file.size };
};
