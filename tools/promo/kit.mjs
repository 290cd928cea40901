// What the games are drawn with. Colours are CSS; a scene is 540 x 960.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { GlobalFonts, loadImage } from '@napi-rs/canvas';
import { Resvg } from '@resvg/resvg-js';

export const WIDTH = 540;
export const HEIGHT = 960;
export const TURN = Math.PI * 2;

/**
 * Resolved against this module's own URL, so the packages are found whatever directory the command
 * runs in.
 */
const fromPackage = path => fileURLToPath(new URL(`node_modules/${path}`, import.meta.url));
const emojiSet = JSON.parse(readFileSync(fromPackage('@iconify-json/fluent-emoji/icons.json')));
GlobalFonts.registerFromPath(fromPackage('@expo-google-fonts/lilita-one/400Regular/LilitaOne_400Regular.ttf'), 'Poster');

/**
 * Wraps the icon's bare body in an svg element, renders it 256 pixels wide and gives a promise of
 * the image, so callers must await it. A name that the set lacks throws at once.
 */
export function emoji(name) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">${emojiSet.icons[name].body}</svg>`;
  return loadImage(new Resvg(svg, { fitTo: { mode: 'width', value: 256 }, font: { loadSystemFonts: false } }).render().asPng());
}

export const clamp = share => Math.min(1, Math.max(0, share));
export const mix = (from, to, share) => from + (to - from) * share;
export const smooth = share => share * share * (3 - 2 * share);
/**
 * Goes from 0 to 1 but passes its goal on the way: it peaks at about 1.1 when share is 0.58, then
 * settles back.
 */
export const overshoot = share => 1 + 2.7 * (share - 1) ** 3 + 1.7 * (share - 1) ** 2;

/** From 0 to 1 while the time runs through a span. */
export const progress = (time, start, length) => clamp((time - start) / length);

/** The same number from 0 to 1 for the same seed. */
export const noise = seed => Math.abs(Math.sin(seed * 127.1 + 3.7) * 43758.5453) % 1;

/**
 * Moves the origin to x, y, so draw works in coordinates around 0, 0. What is too small or fully
 * faded is skipped before save, which keeps save and restore paired.
 */
export function at(pen, x, y, { scale = 1, turn = 0, alpha = 1 }, draw) {
  if (scale <= 0.01 || alpha <= 0) return;
  pen.save();
  pen.translate(x, y);
  pen.rotate(turn);
  pen.scale(scale, scale);
  // Multiplied, not set, so nested calls fade together: 0.5 inside 0.5 gives 0.25.
  pen.globalAlpha *= alpha;
  draw();
  pen.restore();
}

export const sprite = (pen, image, x, y, size, how = {}) => at(pen, x, y, how, () => pen.drawImage(image, -size / 2, -size / 2, size, size));

export function fill(pen, colour, trace) {
  pen.beginPath();
  trace();
  pen.fillStyle = colour;
  pen.fill();
}

export const box = (pen, x, y, width, height, radius, colour) => fill(pen, colour, () => pen.roundRect(x, y, width, height, radius));
export const disc = (pen, x, y, radius, colour) => fill(pen, colour, () => pen.arc(x, y, Math.max(0, radius), 0, TURN));

export function line(pen, x, y, toX, toY, width, colour) {
  Object.assign(pen, { lineWidth: width, strokeStyle: colour, lineCap: 'round' });
  pen.beginPath();
  pen.moveTo(x, y);
  pen.lineTo(toX, toY);
  pen.stroke();
}

/**
 * Spaces the colours evenly, three of them at 0, 0.5 and 1. It takes at least two, as one alone
 * would make its stop 0 / 0.
 */
export function down(pen, top, bottom, colours) {
  const gradient = pen.createLinearGradient(0, top, 0, bottom);
  colours.forEach((colour, index) => gradient.addColorStop(index / (colours.length - 1), colour));
  return gradient;
}

/** The colour is #RRGGBB. */
export function glow(pen, x, y, radius, colour, alpha = 1) {
  // Centred on 0, 0 because at() moves the origin. The two digits added to the colour are its
  // opacity.
  const gradient = pen.createRadialGradient(0, 0, 0, 0, 0, radius);
  [['ff', 0], ['55', 0.4], ['00', 1]].forEach(([opacity, stop]) => gradient.addColorStop(stop, colour + opacity));
  at(pen, x, y, { alpha }, () => disc(pen, 0, 0, radius, gradient));
}

/** Fills everything below a line that is given as a height for each x. */
export function land(pen, colour, heightAt) {
  fill(pen, colour, () => {
    pen.moveTo(0, HEIGHT);
    // 540 divides by 4, so the last step lands exactly on the right edge.
    for (let x = 0; x <= WIDTH; x += 4) pen.lineTo(x, heightAt(x));
    pen.lineTo(WIDTH, HEIGHT);
  });
}

/** Poster letters with an outline and a lip. */
export function words(pen, text, x, y, size, { ink, face = ['#ffffff', '#ffffff'], align = 'center' }) {
  // The strokes straddle the letters' edges, so the face is filled last to cover their inner half.
  // At size 50 the outline shows 5 units and the lip sits 3.5 lower.
  Object.assign(pen, { font: `${size}px Poster`, textAlign: align, textBaseline: 'middle', lineJoin: 'round' });
  Object.assign(pen, { lineWidth: size * 0.2, strokeStyle: ink });
  pen.strokeText(text, x, y + size * 0.07);
  pen.strokeText(text, x, y);
  pen.fillStyle = down(pen, y - size * 0.3, y + size * 0.4, face);
  pen.fillText(text, x, y);
}

/** A word that jumps up and fades, for a second after it is earned. */
export function cheer(pen, text, x, y, age, look) {
  if (age < 0 || age > 1) return;
  const how = { scale: overshoot(progress(age, 0, 0.25)), alpha: 1 - progress(age, 0.7, 0.3), turn: -0.06 };
  at(pen, x, y - age * 40, how, () => words(pen, text, 0, 0, 58, look));
}

/**
 * Works from age alone, with noise seeded by the drop's index, so a frame comes out the same
 * whenever it is drawn. Drops start fast and slow down: after a quarter of the time the square
 * root has them halfway.
 */
export function burst(pen, x, y, age, colour, reach = 70) {
  if (age < 0 || age > 0.55) return;
  const share = age / 0.55;
  for (let drop = 0; drop < 9; drop++) {
    const angle = (drop / 9) * TURN + noise(drop) * 0.6;
    const distance = reach * (0.5 + noise(drop + 9) / 2) * Math.sqrt(share);
    disc(pen, x + Math.cos(angle) * distance, y + Math.sin(angle) * distance + share ** 2 * 24, 8 * (1 - share), colour);
  }
}
