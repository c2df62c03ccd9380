export async function loadFonts(files: Readonly<Record<string, string | number>>): Promise<void> {
  const faces = Object.entries(files).map(([name, file]) => new FontFace(name, `url(${file})`));
  await Promise.all(faces.map(face => face.load()));
  faces.forEach(face => document.fonts.add(face));
}
