// Turns files of the installed packages into fonts and pictures. The content build calls it with a JSON file of jobs
// ({ kind, source, option, output }) and reads one line for each job that failed: its index, a tab, a sentence.
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { renderAsync } from '@resvg/resvg-js';
import subsetFont from 'subset-font';

const iconPixels = 192;
const emojiPixels = 256;
const modules = join(dirname(fileURLToPath(import.meta.url)), 'node_modules');
let emojiSet;

async function read(path, complaint) {
  try {
    return await readFile(join(modules, path));
  } catch {
    throw new Error(complaint);
  }
}

async function rasterise(svg, pixels) {
  const picture = await renderAsync(svg, { fitTo: { mode: 'width', value: pixels }, font: { loadSystemFonts: false } });
  return picture.asPng();
}

// A colour font carries every picture twice; the SVG copy is four fifths of the file and is never drawn.
function withoutTable(font, tag) {
  const records = Array.from({ length: font.readUInt16BE(4) }, (_, i) => Buffer.from(font.subarray(12 + 16 * i, 28 + 16 * i)));
  const kept = records.filter(record => record.toString('latin1', 0, 4) !== tag);
  if (kept.length === records.length) return font;

  const header = Buffer.from(font.subarray(0, 12));
  const power = Math.floor(Math.log2(kept.length));
  [kept.length, 16 << power, power, 16 * kept.length - (16 << power)].forEach((value, i) => header.writeUInt16BE(value, 4 + 2 * i));
  let offset = 12 + 16 * kept.length;
  const tables = kept.map(record => {
    const start = record.readUInt32BE(8);
    const length = record.readUInt32BE(12);
    const table = Buffer.alloc((length + 3) & ~3);
    font.copy(table, 0, start, start + length);
    record.writeUInt32BE(offset, 8);
    offset += table.length;
    return table;
  });
  return Buffer.concat([header, ...kept, ...tables]);
}

// A whole font of these scripts is up to 10 MB. What a national encoding holds is what people write, in a quarter of that.
const letterSets = {
  '@japanese': () => lettersOf('euc-jp', 0xF4),
  '@korean': () => lettersOf('euc-kr', 0xAC) + range(0xAC00, 0xD7A3),
  '@simplified': () => lettersOf('gb2312', 0xF7),
  '@traditional': () => lettersOf('big5', 0xF9, 0x40),
};

function range(first, last) {
  return String.fromCodePoint(...Array.from({ length: last - first + 1 }, (_, i) => first + i));
}

function lettersOf(encoding, lastRow, firstCell = 0xA1) {
  const decoder = new TextDecoder(encoding);
  let letters = range(0x20, 0xFF) + range(0x2010, 0x2030) + range(0x3000, 0x301F) + range(0xFF01, 0xFF65);
  for (let row = 0xA1; row <= lastRow; row++) {
    for (let cell = firstCell; cell <= 0xFE; cell++) letters += decoder.decode(Uint8Array.of(row, cell));
  }
  return letters;
}

const makers = {
  async font({ source, option }) {
    const font = await read(source, `No package holds the font file "${source}".`);
    return option ? subsetFont(font, letterSets[option]?.() ?? option, { targetFormat: 'sfnt' }) : withoutTable(font, 'SVG ');
  },

  async icon({ source, option }) {
    const weight = option || 'fill';
    const file = weight === 'regular' ? source : `${source}-${weight}`;
    const svg = await read(`@phosphor-icons/core/assets/${weight}/${file}.svg`, `There is no ${weight} icon "${source}".`);
    return rasterise(svg.toString().replaceAll('currentColor', '#FFFFFF'), iconPixels);
  },

  async emoji({ source }) {
    emojiSet ??= read('@iconify-json/fluent-emoji/icons.json', 'The coloured icons are not installed.').then(JSON.parse);
    const set = await emojiSet;
    const icon = set.icons[set.aliases?.[source]?.parent ?? source];
    if (!icon) throw new Error(`There is no coloured icon "${source}".`);
    const box = `0 0 ${icon.width ?? set.width} ${icon.height ?? set.height}`;
    return rasterise(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">${icon.body}</svg>`, emojiPixels);
  },
};

const jobs = JSON.parse(await readFile(process.argv[2], 'utf8'));
await Promise.all(jobs.map(async (job, index) => {
  try {
    const bytes = await makers[job.kind](job);
    await mkdir(dirname(job.output), { recursive: true });
    await writeFile(`${job.output}.part`, bytes);
    await rename(`${job.output}.part`, job.output);
  } catch (failure) {
    console.log(`${index}\t${failure.message.replaceAll('\n', ' ')}`);
  }
}));
