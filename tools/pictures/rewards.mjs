// Draws content/art/rewards: the flat pictures of the wheel, the collect pop-up and the treasure meter.
// It borrows the content build's rasteriser, so build the content once, then: node tools/pictures/rewards.mjs
import { mkdirSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';

/**
 * Paths hang off this script's own location, so the working directory doesn't matter.
 */
const root = new URL('../../', import.meta.url);
/**
 * The require is rooted in the build's package cache, so the rasteriser is looked up from there
 * and not from beside this script.
 */
const { Resvg } = createRequire(new URL('artifacts/content/cache/packages/', root))('@resvg/resvg-js');
const folder = new URL('content/art/rewards/', root);

const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Degrees run clockwise from the top. */
const polar = (radius, degrees) => [radius * Math.sin((degrees * Math.PI) / 180), -radius * Math.cos((degrees * Math.PI) / 180)];

/**
 * Goes from the centre to the first edge, clockwise along the arc and back. The arrays from polar
 * turn into "x,y" in the string. The large-arc flag is 0, so a wedge must stay under 180 degrees.
 * With radius 100, 0 to 45 degrees runs from 0,-100 to about 70.7,-70.7.
 */
const wedge = (radius, from, to, fill) =>
  `<path d="M0 0L${polar(radius, from)}A${radius} ${radius} 0 0 1 ${polar(radius, to)}Z" fill="${fill}"/>`;

/** The drawing spans -100 to 100 both ways. */
function save(name, pixels, drawing) {
  // The viewBox is fixed, so pixels changes the resolution and not the layout.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-100 -100 200 200" width="${pixels}" height="${pixels}">${drawing}</svg>`;
  writeFileSync(new URL(`${name}.png`, folder), new Resvg(svg).render().asPng());
}

/**
 * The even slices are cream, so no two colours touch, not even where slice 7 meets slice 0.
 */
const sliceColours = ['#FFF4E3', '#F2764A', '#FFF4E3', '#2F7F82', '#FFF4E3', '#E3AE4B', '#FFF4E3', '#2F7F82'];

/**
 * Both chests append this last, so that its rim covers the lower edge of the lid.
 */
const chestBody = `
  <rect x="-82" y="-2" width="164" height="84" rx="14" fill="#8A5A3C"/>
  <rect x="-82" y="-2" width="164" height="70" rx="12" fill="#A9744D"/>
  <path d="M-82 34H82" stroke="#8A5A3C" stroke-width="4"/>
  <path d="M-52 -2V82M52 -2V82" stroke="#F5BC4F" stroke-width="17"/>
  <rect x="-86" y="-8" width="172" height="17" rx="7" fill="#D99A32"/>
  <rect x="-17" y="-14" width="34" height="46" rx="10" fill="#FFD57A"/>
  <circle cy="5" r="7" fill="#4A3313"/><path d="M0 5V21" stroke="#4A3313" stroke-width="6" stroke-linecap="round"/>`;

// Has to run before the first save, because writeFileSync doesn't create folders.
mkdirSync(folder, { recursive: true });

save('wheel', 768, times(8, (slice) => wedge(100, slice * 45, (slice + 1) * 45, sliceColours[slice])));

// The dark ring spans radii 88 to 100 and the lighter one 90 to 99, which leaves a dark edge on
// both sides.
save('rim', 768, `
  <circle r="94" fill="none" stroke="#8F3410" stroke-width="12"/>
  <circle r="94.5" fill="none" stroke="#C44F1D" stroke-width="9"/>
  ${times(24, (bulb) => `<circle transform="translate(${polar(94.5, bulb * 15)})" r="2.1" fill="${bulb % 2 ? '#FFC27A' : '#FFF4E3'}"/>`)}`);

save('pointer', 192, `
  <path d="M0 96C-22 52-68 14-68-28A68 68 0 0 1 68-28C68 14 22 52 0 96Z" fill="#FFF4E3" stroke="#C9B08A" stroke-width="4"/>
  <circle cy="-28" r="31" fill="#FF8442"/>`);

// Each ray fills 14 of its 30 degrees. User space units give all the rays one gradient around the
// origin; the default would fit it to each wedge's own box.
save('rays', 512, `
  <radialGradient id="light" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="100">
    <stop offset="0.1" stop-color="#FFC780" stop-opacity="0.6"/><stop offset="1" stop-color="#FF8442" stop-opacity="0"/>
  </radialGradient>
  ${times(12, (ray) => wedge(100, ray * 30, ray * 30 + 14, 'url(#light)'))}`);

save('chest-closed', 256, `
  <path d="M-82 0V-26Q-82-72-36-72H36Q82-72 82-26V0Z" fill="#BE8758"/>
  <path d="M-78-42H78" stroke="#A9744D" stroke-width="4"/>
  <path d="M-52 0V-70M52 0V-70" stroke="#F5BC4F" stroke-width="17"/>${chestBody}`);

// The coins run from x -57 to 58 in steps of 23. The sine lifts them into a heap: the end ones
// stay at y -12, the middle two rise to about -31.
save('chest-open', 256, `
  <path d="M-78 0L-88-70Q-88-92-62-92H62Q88-92 88-70L78 0Z" fill="#BE8758"/>
  <path d="M-66 0L-73-66Q-73-78-58-78H58Q73-78 73-66L66 0Z" fill="#5A3822"/>
  ${times(6, (coin) => `<circle cx="${coin * 23 - 57}" cy="${-12 - 20 * Math.sin((coin * Math.PI) / 5)}" r="21"
    fill="#FFD257" stroke="#D99A32" stroke-width="4"/>`)}
  <rect x="-60" y="-18" width="120" height="20" fill="#FFD257"/>${chestBody}`);
