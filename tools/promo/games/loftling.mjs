// A crane drops floor upon floor, and somebody moves into each.
import { HEIGHT, WIDTH, at, box, burst, cheer, disc, down, emoji, line, noise, progress, smooth, sprite } from '../kit.mjs';

const FLOOR = 104;
const SECONDS_A_FLOOR = 1.15;
/**
 * A floor is let go 0.72 seconds into its turn and lands at 0.98, which leaves 0.17 before the
 * next turn starts. Longer times must still fit into SECONDS_A_FLOOR.
 */
const LETS_GO = 0.72;
const FALLS = 0.26;
const WALLS = ['#ff7a66', '#ffc857', '#5ed3b0', '#8fa5ff', '#ff9ecb'];
const tenants = await Promise.all(['cat-face', 'dog-face', 'fox', 'panda', 'frog', 'rabbit-face'].map(emoji));
const [cloud, plant, balloon] = await Promise.all(['cloud', 'potted-plant', 'balloon'].map(emoji));
const look = { ink: '#14406b', face: ['#ffffff', '#ffe28a'] };

/** About its middle. The tenant comes up as `movedIn` goes from 0 to 1. */
function floor(pen, number, movedIn) {
  box(pen, -105, -52, 210, FLOOR, 6, WALLS[number % WALLS.length]);
  box(pen, 80, -52, 25, FLOOR, 4, '#0002');
  box(pen, -113, -56, 226, 13, 6, '#fff6e6');
  for (const x of [-48, 38]) {
    box(pen, x - 34, -34, 68, 72, [30, 30, 4, 4], '#fff6e6');
    box(pen, x - 28, -28, 56, 62, [25, 25, 2, 2], movedIn > 0 ? '#ffe9a0' : '#2d5d8c');
    // Even floors have their tenant on the left and odd ones on the right; the other window gets
    // the plant.
    const isHome = (x < 0) === (number % 2 === 0);
    sprite(pen, isHome ? tenants[number % tenants.length] : plant, x, 10, isHome ? 54 : 44, { scale: smooth(movedIn) });
    // Drawn after the sprite, so the sill covers its lower edge.
    box(pen, x - 38, 32, 76, 9, 4, '#14406b');
  }
}

function skyline(pen, risen) {
  for (const [colour, depth, base] of [['#b5e0f5', 0.1, 560], ['#84bfe6', 0.2, 660]]) {
    for (let house = 0; house < 8; house++) {
      // The noise must give a house the same height on every frame. The nearer row sinks twice as
      // fast as the far one while the tower grows.
      const top = base + noise(house + base) * 130 + risen * depth;
      box(pen, house * 72 - depth * 90, top, 68, HEIGHT, 6, colour);
      for (let pane = 0; pane < 12; pane++) {
        box(pen, house * 72 - depth * 90 + 13 + (pane % 2) * 26, top + 18 + Math.floor(pane / 2) * 34, 15, 18, 3, '#fff5');
      }
    }
  }
}

export default {
  name: 'Loftling',
  slogan: 'Stack a home for everyone',
  facts: 'One tap · 120 tenants',
  rating: '4.8',
  captions: ['Drop it just right', 'How high can you go?'],
  still: { time: 2.9, top: 465 },
  look,
  colours: { dark: '#0f2f52', mid: '#2f8fe0', light: '#aee6ff', button: '#ffc857' },

  play(pen, time) {
    const dropped = Math.floor(time / SECONDS_A_FLOOR);
    const age = time % SECONDS_A_FLOOR;
    // The view climbs one floor in the first 0.6 seconds of each turn. A turn ends at dropped *
    // FLOOR, which is where the next one begins, so there is no jump.
    const risen = (dropped - 1 + smooth(progress(age, 0, 0.6))) * FLOOR;
    // Once the climb is done, the floor about to fall, dropped + 4, has its place at 486, whatever
    // its number.
    const yOf = number => 486 - (number - 4) * FLOOR + risen;
    // Floor 4 is the first to fall and lands at 0.98 seconds. Floors 0 to 3 get times below zero,
    // so they stand there from the start.
    const landsAt = number => (number - 4) * SECONDS_A_FLOOR + LETS_GO + FALLS;
    // Odd floors land in the middle and are called perfect below; even ones may be off it.
    const xOf = number => 270 + (number % 2 ? 0 : (noise(number) - 0.5) * 44);
    box(pen, 0, 0, WIDTH, HEIGHT, 0, down(pen, 0, 800, ['#2f8fe0', '#8fdcff', '#fff1cf']));
    [0, 1, 2, 3, 4].forEach(n => sprite(pen, cloud, 40 + (n % 2) * 420 + time * 7, 420 - n * 170 + risen * 0.4, 130 + noise(n) * 70));
    skyline(pen, risen);
    sprite(pen, balloon, 470 + Math.sin(time * 2) * 12, 760 - time * 60, 76);
    for (let number = 0; number <= dropped + 4; number++) {
      const since = time - landsAt(number);
      // Until it is let go, a floor is drawn by the crane below.
      if (since < -FALLS) continue;
      // Squaring the progress makes the floor speed up as it falls the last 230.
      const fall = 1 - progress(since, -FALLS, FALLS) ** 2;
      const bounce = since > 0 ? Math.sin(since * 24) * 9 * Math.exp(-since * 7) : 0;
      const y = yOf(number) - fall * 230 + bounce;
      at(pen, xOf(number), y, {}, () => floor(pen, number, progress(since, 0.1, 0.25)));
      [-110, 110].forEach(side => burst(pen, xOf(number) + side, y + 50, since, '#ffffff', 55));
      // The floors that were there from the start get a fixed time before landing instead of their
      // own, so they raise no cheer.
      cheer(pen, number % 2 ? 'Perfect!' : 'Cosy!', 270, y - 120, number >= 4 ? since * 1.5 : -1, look);
    }
    // The swing reaches 0 at the moment of letting go and stays there, so the floor drops from a
    // straight cable.
    const swing = Math.sin(Math.min(0, age - LETS_GO) * 4.4) * 0.17;
    // The crane is fully down from 0.35 to 0.72 seconds. Its floor then hangs at -400 + 656 = 256,
    // exactly the 486 - 230 where the fall starts; change one and the others must follow. It is up
    // again at 1.12, before it moves over to the next floor.
    const lifted = 380 * (1 - smooth(progress(age, 0, 0.35)) + smooth(progress(age, LETS_GO, 0.4)));
    at(pen, xOf(dropped + 4), -400 - lifted, { turn: swing }, () => {
      line(pen, 0, 0, 0, 560, 6, '#14406b');
      [-90, 90].forEach(x => line(pen, 0, 560, x, 604, 4, '#14406b'));
      disc(pen, 0, 556, 13, '#ffc857');
      // Vanishes at the moment the loop above begins to draw the same floor falling.
      at(pen, 0, 656, { alpha: age < LETS_GO ? 1 : 0 }, () => floor(pen, dropped + 4, 0));
    });
  },

  emblem(pen, phase) {
    box(pen, 0, 0, 192, 192, 0, down(pen, 0, 192, ['#2f8fe0', '#aee6ff']));
    sprite(pen, cloud, 170, 40, 70);
    at(pen, 96, 162, { scale: 0.68 }, () => floor(pen, 1, 1));
    // The sine goes through a whole swing as phase goes from 0 to 1, so the emblem can loop.
    at(pen, 96, 8, { turn: Math.sin(phase * Math.PI * 2) * 0.1, scale: 0.68 }, () => {
      [-90, 90].forEach(x => line(pen, 0, -14, x, 42, 5, '#14406b'));
      at(pen, 0, 94, {}, () => floor(pen, 0, 1));
    });
  },
};
