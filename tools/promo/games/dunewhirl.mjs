// A camper van takes the dunes too fast, and turns over in the air.
import { HEIGHT, TURN, WIDTH, at, box, burst, cheer, disc, down, emoji, glow, land, mix, smooth, sprite } from '../kit.mjs';

/**
 * At this speed a dune of 1000 takes 2.5 seconds. TAKE_OFF and LANDING are shares of a dune, so
 * the van is in the air from 330 to 850 of each.
 */
const SPEED = 400;
const VAN_X = 190;
const DUNE = 1000;
const TAKE_OFF = 0.33;
const LANDING = 0.85;
/**
 * The module finishes loading only once the pictures are there, because play draws without
 * waiting.
 */
const [cactus, coin, camel] = await Promise.all(['cactus', 'coin', 'camel'].map(emoji));
const look = { ink: '#5c1a2e', face: ['#fff6d6', '#ffb03a'] };

/**
 * Heights count downwards, so the dune is lowest at 0.07 of its length (702) and highest at 0.57
 * (578). The van therefore leaves the ground on the way up and lands on the way down.
 */
const groundAt = distance => 640 + Math.cos((distance / DUNE - 0.07) * TURN) * 62;
const slopeAt = distance => Math.atan2(groundAt(distance + 20) - groundAt(distance - 20), 40);

/** Where the van's middle is, and how it is turned. */
function rideAt(distance) {
  const dune = Math.floor(distance / DUNE);
  // Runs from 0 at take-off to 1 at landing; a distance of 590 gives 0.5.
  const flight = (distance / DUNE - dune - TAKE_OFF) / (LANDING - TAKE_OFF);
  if (flight < 0 || flight > 1) return { y: groundAt(distance) - 50, turn: slopeAt(distance), isFlying: false };
  const [from, to] = [(dune + TAKE_OFF) * DUNE, (dune + LANDING) * DUNE];
  // The arc adds nothing at either end and 225 in the middle, so the flight joins the ground
  // without a jump. At 590 the van's middle is at about 369. The 50 is its height above the
  // ground, as in the line for driving.
  const y = mix(groundAt(from), groundAt(to), flight) - 50 - 4 * flight * (1 - flight) * 225;
  // Taking a whole turn off the landing slope makes one backward flip. It ends at an angle that
  // looks the same as the slope used on the ground, so the switch doesn't show.
  return { y, turn: mix(slopeAt(from), slopeAt(to) - TURN, smooth(flight)), isFlying: true };
}

function van(pen, wheelTurn) {
  box(pen, -62, -62, 112, 9, 5, '#ff5a5f');
  [-40, 22].forEach(x => box(pen, x, -54, 6, 10, 1, '#5c1a2e'));
  box(pen, -76, -46, 152, 76, [20, 34, 10, 10], '#fff6e6');
  box(pen, -76, -6, 152, 36, [0, 0, 10, 10], '#19b5b0');
  [-62, -26].forEach(x => box(pen, x, -36, 30, 23, 6, '#3b3566'));
  box(pen, 12, -36, 50, 23, [6, 20, 4, 6], '#3b3566');
  disc(pen, 71, 6, 7, '#ffe14d');
  box(pen, -81, 22, 162, 9, 5, '#e8dcc8');
  for (const x of [-42, 42]) {
    disc(pen, x, 32, 20, '#3a1526');
    disc(pen, x, 32, 11, '#fff6e6');
    at(pen, x, 32, { turn: wheelTurn }, () => box(pen, -9, -2.5, 18, 5, 2, '#ff5a5f'));
  }
}

export default {
  name: 'Dunewhirl',
  slogan: 'One van. No brakes.',
  facts: 'Stunts · 40 vans',
  rating: '4.6',
  captions: ['Hold to flip', 'Stick the landing!'],
  still: { time: 1.05, top: 300 },
  look,
  colours: { dark: '#40142c', mid: '#e0506a', light: '#ffc37a', button: '#3fe0d0' },

  play(pen, time) {
    const driven = time * SPEED;
    // Turns a place along the track into a place on the screen, where the van stays at VAN_X.
    const onScreen = distance => VAN_X + distance - driven;
    box(pen, 0, 0, WIDTH, HEIGHT, 0, down(pen, 0, 600, ['#6a2c84', '#f0607a', '#ffd08a']));
    glow(pen, 360, 430, 260, '#fff0b0', 0.8);
    disc(pen, 360, 430, 92, '#fff3c9');
    land(pen, '#e87f7c', x => 510 + Math.sin((x + driven * 0.06) / 80) * 24);
    const ridgeAt = x => 570 + Math.sin((x + driven * 0.2) / 120 + 2) * 32;
    // The camels move at the same 0.2 of the speed as the ridge, so they keep their places on it.
    // They are drawn before it, which hides their feet.
    [420, 480, 900].map(x => x - driven * 0.2).forEach(x => sprite(pen, camel, x, ridgeAt(x) - 18, 48));
    land(pen, '#c9566a', ridgeAt);
    for (let dune = 0; dune < 5; dune++) {
      [0.58, 0.66, 1.1].map(share => (dune + share) * DUNE).forEach((distance, n) =>
        sprite(pen, cactus, onScreen(distance), groundAt(distance) - 30 + (n % 2) * 10, 96 - (n % 2) * 30));
    }
    ['#ffd07a', '#f7ab52', '#e8893f', '#c9663a', '#8f3d38'].forEach((colour, band) =>
      land(pen, colour, x => mix(groundAt(x - VAN_X + driven), 640, band / 6) + band * (band + 2) * 11));
    for (let dune = 0; dune < 5; dune++) {
      for (const distance of [0.42, 0.5, 0.58, 0.66, 0.74].map(share => (dune + share) * DUNE)) {
        // Counts from when a point 50 ahead of the van's middle meets the coin, so the front takes
        // it. All five shares lie within the flight, which puts the coins on the van's own arc.
        const since = (driven + 50 - distance) / SPEED;
        sprite(pen, coin, onScreen(distance), rideAt(distance).y, 48, { alpha: since < 0 ? 1 : 0 });
        burst(pen, onScreen(distance), rideAt(distance).y, since, '#ffe14d', 50);
      }
      cheer(pen, ['Backflip!', 'Big air!', 'Whirl x3!'][dune % 3], 300, 400, (driven - (dune + LANDING) * DUNE) / SPEED, look);
    }
    // Puffs sit at multiples of 22 along the track, so each stays where it rose while the van
    // drives on. Those behind a van in flight are transparent.
    for (let distance = Math.floor(driven / 22) * 22 - 240; distance < driven - 50; distance += 22) {
      const age = (driven - 50 - distance) / 200;
      const how = { alpha: rideAt(distance).isFlying ? 0 : 0.7 * (1 - age) };
      at(pen, onScreen(distance), groundAt(distance) - age * 30, how, () => disc(pen, 0, 0, 7 + age * 24, '#fff0cf'));
    }
    at(pen, VAN_X, rideAt(driven).y, rideAt(driven), () => van(pen, driven / 26));
  },

  emblem(pen, phase) {
    box(pen, 0, 0, 192, 192, 0, down(pen, 0, 170, ['#e0506a', '#ffd08a']));
    disc(pen, 132, 66, 46, '#fff3c9');
    land(pen, '#e8893f', x => 158 + Math.sin(x / 40 + 1.6) * 16);
    // The sway needs a whole turn of the phase to loop, but the wheels only half: their spoke
    // looks the same the other way round.
    at(pen, 96, 100 + Math.sin(phase * TURN) * 5, { turn: -0.3 + Math.cos(phase * TURN) * 0.06, scale: 0.95 }, () => van(pen, phase * Math.PI));
  },
};
