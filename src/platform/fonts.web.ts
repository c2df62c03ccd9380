export async function loadFonts(files: Readonly<Record<string, string | number>>): Promise<void> {
  const known = [...document.fonts].filter(({ status }) => status !== 'error');
  // The page has asked for one itself, to write with it before the app is there.
  const faces = Object.entries(files).map(
    ([name, file]) => known.find(({ family }) => family === name) ?? new FontFace(name, `url(${file})`),
  );
  await Promise.all(faces.map(face => face.load()));
  faces.filter(face => !document.fonts.has(face)).forEach(face => document.fonts.add(face));
}
