/*
 * Writes the games' promotional pictures, clips and pages into content/server/promo. The games'
 * modules are loaded first, then makeMedia draws the files of the games asked for, and makePages
 * fills the templates for all of them. Media come first because makeMedia makes the folders that
 * the pages go into. A run for some games therefore needs the other folders, and loftling's
 * icon.gif, from an earlier run.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { banner, film, icon, square, still, writeGif, writePng } from './creatives.mjs';

const IDS = ['plumtide', 'loftling', 'mothwick', 'dunewhirl'];
const folder = fileURLToPath(new URL('../../content/server/promo', import.meta.url));
/**
 * Promise.all keeps the order of IDS, and makePages relies on it: slice(2) puts mothwick and
 * dunewhirl on the split page.
 */
const games = await Promise.all(IDS.map(async id => ({ id, ...(await import(`./games/${id}.mjs`)).default })));
const even = (count, delay) => Array(count).fill(delay);

// Between them the icons are of every kind that the game's decoder knows: uneven delays, interlaced, with transparency.
const iconGifs = {
  loftling: { delays: [10, 50, 50], radius: 0, options: [] },
  mothwick: { delays: even(6, 9), radius: 0, options: ['-interlace', 'GIF'] },
  dunewhirl: { delays: even(6, 10), radius: 42, options: ['-set', 'dispose', 'Background'] },
};

async function makeMedia(game) {
  const path = name => `${folder}/${game.id}/${name}`;
  mkdirSync(path(''), { recursive: true });
  writePng(icon(game, 192), path('icon.png'));
  writePng(banner(game, 960), path('banner.png'));
  const gif = iconGifs[game.id];
  // plumtide has no entry, so it gets no moving icon.
  if (gif) writeGif(gif.delays, phase => icon(game, 128, phase, gif.radius), gif.options, path('icon.gif'));
  if (game.id === 'mothwick') writeGif(even(4, 14), phase => banner(game, 640, phase), [], path('banner.gif'));
  await film(game, path('film.mp4'));
  await square(game, path('square.mp4'));
}

const source = name => readFileSync(new URL(`pages/${name}`, import.meta.url), 'utf8');
const embedded = canvas => `data:image/webp;base64,${canvas.encodeSync('webp', 78).toString('base64')}`;
/**
 * A function as the replacement keeps dollar signs in the values literal. A key without a value
 * prints "undefined".
 */
const fillIn = (name, values) => source(name).replace(/\{\{(\w+)\}\}/g, (_, key) => values[key]);
const valuesOf = game => ({
  ...game, ...game.colours, app: `com.kestrum.${game.id}`, icon: embedded(icon(game, 192)), still: embedded(still(game)),
});

function makePages() {
  const style = source('common.css');
  const cards = (name, some) => some.map(game => fillIn(name, valuesOf(game))).join('');
  games.forEach(game => writeFileSync(`${folder}/${game.id}/page.html`, fillIn('film.html', { style, ...valuesOf(game) })));
  writeFileSync(`${folder}/banner.html`, source('banner.html'));
  writeFileSync(`${folder}/split.html`, fillIn('split.html', { style, halves: cards('split-half.html', games.slice(2)) }));
  writeFileSync(`${folder}/more-games.html`, fillIn('more-games.html', { style, cards: cards('more-games-card.html', games) }));
}

/**
 * Without arguments all games are drawn. An unknown id matches none, and the pages are still
 * written.
 */
const asked = process.argv.slice(2);
for (const game of games.filter(({ id }) => asked.length === 0 || asked.includes(id))) await makeMedia(game);
makePages();

// An icon that ends inside its colour table, for testers.
mkdirSync(`${folder}/broken`, { recursive: true });
writeFileSync(`${folder}/broken/icon.gif`, readFileSync(`${folder}/loftling/icon.gif`).subarray(0, 90));
