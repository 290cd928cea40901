// A moth flies through a dark wood and lights the lanterns that it touches.
import { HEIGHT, TURN, WIDTH, at, box, burst, cheer, disc, down, fill, glow, land, line, noise, progress } from '../kit.mjs';

/**
 * With lanterns 200 apart, the moth reaches a new one about every 0.95 seconds.
 */
const SPEED = 210;
const MOTH_X = 190;
const SPACING = 200;
const look = { ink: '#1a1140', face: ['#fffbe6', '#ffc65c'] };
/**
 * Moth, trail and lanterns all take their height from here, which is why the moth meets each
 * lantern in its middle. Heights stay within 137 of 480.
 */
const pathAt = distance => 480 + Math.sin(distance / 150) * 115 + Math.sin(distance / 67) * 22;

/** From above, head up. */
function moth(pen, beat) {
  glow(pen, 0, 0, 120, '#ffe9b0', 0.55);
  for (const side of [-1, 1]) {
    pen.save();
    // One wing is drawn and mirrored by the sign. The beat changes only its width, between 0.52
    // and 1, as if it folded.
    pen.scale(side * (0.76 + 0.24 * Math.cos(beat * TURN)), 1);
    fill(pen, '#8fe3c8', () => pen.ellipse(24, 24, 30, 20, 0.95, 0, TURN));
    fill(pen, down(pen, -45, 15, ['#fffbe6', '#c4f5d9']), () => pen.ellipse(36, -13, 41, 25, -0.5, 0, TURN));
    [[12, '#ff9d5c'], [7, '#3a2378'], [2.5, '#ffffff']].forEach(([radius, colour]) => disc(pen, 47, -19, radius, colour));
    disc(pen, 28, 30, 6, '#fffbe6');
    // Restoring first keeps the feelers from being squeezed along with the wings.
    pen.restore();
    line(pen, side * 3, -26, side * 15, -48, 3.5, '#ffc65c');
  }
  fill(pen, '#f5d9a8', () => pen.ellipse(0, 8, 9, 26, 0, 0, TURN));
  disc(pen, 0, -18, 12, '#fffbe6');
  [-5, 5].forEach(x => disc(pen, x, -21, 2.6, '#1a1140'));
}

/**
 * The glow grows with lit, but the paper and tassel change colour as soon as lit is above 0.
 */
function lantern(pen, lit) {
  glow(pen, 0, 0, 170, '#ff9d3c', lit * 0.8);
  // The cord is longer than the lowest lantern's height of 617, so its end stays out of sight.
  line(pen, 0, -800, 0, -30, 2.5, '#120c30');
  fill(pen, lit > 0 ? down(pen, -34, 34, ['#ffe9a0', '#ff8a3c']) : '#54468f', () => pen.ellipse(0, 0, 32, 35, 0, 0, TURN));
  fill(pen, lit > 0 ? '#fff8' : '#fff1', () => pen.ellipse(0, 0, 15, 34, 0, 0, TURN));
  [-39, 30].forEach(y => box(pen, -15, y, 30, 9, 3, '#120c30'));
  line(pen, 0, 40, 0, 58, 5, lit > 0 ? '#ff6a4d' : '#54468f');
}

function wood(pen, flown, depth, base, colour) {
  // Trees keep their number while they pass, so the noise gives each the same shape on every
  // frame. At 4 seconds and a depth of 0.7 the wood has moved 588, so trees 5 to 14 are drawn, the
  // first still left of the edge.
  const first = Math.floor((flown * depth) / 85) - 1;
  for (let tree = first; tree < first + 10; tree++) {
    const x = tree * 85 - flown * depth + noise(tree) * 30;
    const top = base - 110 - noise(tree + base) * 150;
    for (let tier = 0; tier < 6; tier++) {
      // Each tier is 38 lower and 9 wider on both sides. The last ends 265 below the top, just
      // enough for the tallest tree, 260 above the base, to reach the ground.
      fill(pen, colour, () => [[0, 0], [24 + tier * 9, 75], [-24 - tier * 9, 75]].forEach(([dx, dy]) => pen.lineTo(x + dx, top + tier * 38 + dy)));
    }
  }
  land(pen, colour, () => base);
}

export default {
  name: 'Mothwick',
  slogan: 'Light up the night',
  facts: 'Calm · plays offline',
  rating: '4.9',
  captions: ['The wood has gone dark', 'Light every lantern'],
  still: { time: 2.6, top: 240 },
  look,
  colours: { dark: '#140e36', mid: '#4b35a0', light: '#c98bd6', button: '#ffc65c' },

  play(pen, time) {
    const flown = time * SPEED;
    box(pen, 0, 0, WIDTH, HEIGHT, 0, down(pen, 0, 760, ['#120c38', '#38288a', '#b06fc4']));
    for (let star = 0; star < 50; star++) disc(pen, noise(star) * WIDTH, noise(star + 70) * 520, 0.8 + noise(star + 5) * 1.4, '#fffc');
    glow(pen, 410, 270, 190, '#cfd8ff', 0.6);
    disc(pen, 410, 270, 62, '#f4f1ff');
    [[-20, -16, 13], [22, 12, 9], [-6, 30, 7]].forEach(([x, y, radius]) => disc(pen, 410 + x, 270 + y, radius, '#dcd8f5'));
    wood(pen, flown, 0.15, 720, '#5a3fa6');
    wood(pen, flown, 0.35, 830, '#35267a');
    wood(pen, flown, 0.7, 990, '#170f3d');
    // The last lantern is met at 2520 / 210 = 12 seconds, so the row outlasts the film.
    for (let number = 0; number < 13; number++) {
      const x = MOTH_X + number * SPACING + 120 - flown;
      const y = pathAt(number * SPACING + 120);
      // Seconds since the moth reached this lantern, below zero while it is still ahead. Light,
      // swing, burst and cheer all run on it.
      const since = (MOTH_X - x) / SPEED;
      at(pen, x, y, { turn: since > 0 ? Math.sin(since * 9) * 0.03 : 0 }, () => lantern(pen, progress(since, 0, 0.15)));
      burst(pen, x, y, since, '#ffe9a0', 110);
      // The first lantern gets a fixed time before its touch, so the count shows from x2 on.
      cheer(pen, `x${number + 1}`, x + 60, y - 90, number > 0 ? since * 1.3 : -1, look);
    }
    // Each speck lies where the moth was a little earlier, and sways more the older it is. The
    // count must stay below 24, where the radius would drop under zero.
    for (let dust = 1; dust < 22; dust++) {
      disc(pen, MOTH_X - dust * 8, pathAt(flown - dust * 8) + Math.sin(dust * 2.4 + time * 6) * dust * 0.7, 4.5 - dust * 0.19, '#c4f5d9');
    }
    // The moth is drawn head up, so 1.1 turns it towards the right. The rest tilts it by half the
    // slope of the path just ahead.
    at(pen, MOTH_X, pathAt(flown), { turn: 1.1 + (pathAt(flown + 8) - pathAt(flown)) / 16, scale: 0.85 }, () => moth(pen, time * 5));
  },

  emblem(pen, phase) {
    box(pen, 0, 0, 192, 192, 0, down(pen, 0, 192, ['#170f45', '#5a3fa6']));
    for (let star = 0; star < 16; star++) disc(pen, noise(star) * 192, noise(star + 70) * 192, 1.4, '#fffc');
    // One wing beat for each phase from 0 to 1, so the last frame leads back to the first.
    at(pen, 96, 100, { scale: 1.12, turn: 0.15 }, () => moth(pen, phase));
  },
};
