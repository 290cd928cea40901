// Cuts every kind of ad from a game's drawing.
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createCanvas } from '@napi-rs/canvas';
import { HEIGHT, TURN, WIDTH, at, box, down, fill, overshoot, progress, words } from './kit.mjs';

const FRAMES_A_SECOND = 30;
const FILM_SECONDS = 8;
const SQUARE_SECONDS = 6;
const SQUARE_SIDE = 288;
const LOGO_SECONDS = 1.3;

export function picture(width, height, draw) {
  const canvas = createCanvas(width, height);
  draw(canvas.getContext('2d'));
  return canvas;
}

/** 192 x 192, about its middle. */
function badge(pen, game, phase, radius = 42) {
  pen.save();
  pen.translate(-96, -96);
  // The transparent box adds no colour. It is there for its outline, which clip takes as the edge
  // of the emblem.
  box(pen, 0, 0, 192, 192, radius, '#0000');
  pen.clip();
  game.emblem(pen, phase);
  pen.restore();
}

/**
 * film and square call this on every frame, so age is below zero until the last 1.3 seconds. In
 * the film it reaches 0 at 6.7 seconds.
 */
function logo(pen, game, age, middle) {
  at(pen, 0, 0, { alpha: progress(age, 0, 0.2) }, () => {
    box(pen, 0, 0, WIDTH, HEIGHT, 0, down(pen, 0, HEIGHT, [game.colours.mid, game.colours.mid, game.colours.dark]));
    // The rays stand 30 degrees apart and are about 14 wide (100 to each side at a length of 800),
    // so the ground shows between them.
    for (let ray = 0; ray < 12; ray++) {
      at(pen, 270, middle - 70, { turn: (ray / 12) * TURN + age * 0.2 }, () =>
        fill(pen, '#ffffff14', () => [[0, 0], [-100, 800], [100, 800]].forEach(([x, y]) => pen.lineTo(x, y))));
    }
  });
  at(pen, 270, middle - 70, { scale: 1.2 * overshoot(progress(age, 0.05, 0.35)) }, () => {
    // The white tile reaches 6 beyond the badge on each side, and its corner radius of 48 is the
    // badge's 42 plus those 6, which keeps the rim even.
    box(pen, -102, -102, 204, 204, 48, '#ffffff');
    badge(pen, game, 0);
  });
  at(pen, 270, middle + 125, { scale: overshoot(progress(age, 0.2, 0.35)), turn: -0.04 }, () => words(pen, game.name, 0, 0, 96, game.look));
}

/** Without B-frames, which the game's decoder doesn't reproduce exactly. */
async function encode(path, width, height, seconds, draw) {
  const input = `-v error -y -f rawvideo -pix_fmt rgba -s ${width}x${height} -r ${FRAMES_A_SECOND} -i -`;
  const output = '-c:v libx264 -threads 2 -preset slow -tune animation -bf 0 -crf 30 -pix_fmt yuv420p -movflags +faststart -an';
  // The options are split at spaces, so none may contain one. The path is added afterwards and
  // may.
  const encoder = spawn('ffmpeg', [...`${input} ${output}`.split(' '), path], { stdio: ['pipe', 'inherit', 'inherit'] });
  const canvas = createCanvas(width, height);
  const pen = canvas.getContext('2d');
  for (let frame = 0; frame < seconds * FRAMES_A_SECOND; frame++) {
    // One canvas serves all frames. Without the reset, the scale and shift that square sets would
    // add up from frame to frame.
    pen.reset();
    draw(pen, frame / FRAMES_A_SECOND);
    // Waiting for each write keeps raw frames from piling up in memory; a square one alone is 288
    // x 288 x 4 = 331,776 bytes.
    await new Promise(written => encoder.stdin.write(canvas.data(), written));
  }
  // ffmpeg finishes the film only when its input ends, so this must come before the wait for its
  // exit.
  encoder.stdin.end();
  const [status] = await once(encoder, 'close');
  if (status !== 0) throw new Error(`ffmpeg could not make ${path}.`);
}

export const film = (game, path) => encode(path, WIDTH, HEIGHT, FILM_SECONDS, (pen, time) => {
  game.play(pen, time);
  game.captions.forEach((caption, index) => {
    // The first caption runs from 0.2 to 3.25 seconds and the second from 3.4 to 6.45, just before
    // the logo. A third would start at 6.6 and end up under it.
    const age = time - 0.2 - index * 3.2;
    const scale = overshoot(progress(age, 0, 0.3)) * (1 - progress(age, 2.9, 0.15));
    at(pen, 270, 800, { scale }, () => words(pen, caption, 0, 0, 44, { ink: game.look.ink }));
  });
  logo(pen, game, time - FILM_SECONDS + LOGO_SECONDS, 430);
});

export const square = (game, path) => encode(path, SQUARE_SIDE, SQUARE_SIDE, SQUARE_SECONDS, (pen, time) => {
  pen.scale(SQUARE_SIDE / WIDTH, SQUARE_SIDE / WIDTH);
  // The shift follows the scaling, so 210 is in the game's units: the square shows the game from
  // that height down.
  pen.translate(0, -210);
  game.play(pen, time);
  logo(pen, game, time - SQUARE_SECONDS + LOGO_SECONDS, 490);
});

export const icon = (game, side, phase = 0, radius = 42) =>
  picture(side, side, pen => at(pen, side / 2, side / 2, { scale: side / 192 }, () => badge(pen, game, phase, radius)));

/** A strip of the game being played, for the cards of a page. */
export const still = game => picture(WIDTH, 330, pen => at(pen, 0, -game.still.top, {}, () => game.play(pen, game.still.time)));

/**
 * Laid out as 960 x 150 and scaled to fit: a width of 640 gives a height of 100 and a scale of two
 * thirds. Phases 0 and 1 look the same, so the button's pulse can loop.
 */
export const banner = (game, width, phase = 0) => picture(width, (width * 50) / 320, pen => {
  pen.scale(width / 960, width / 960);
  box(pen, 0, 0, 960, 150, 0, game.colours.dark);
  fill(pen, game.colours.mid, () => [[0, 0], [700, 0], [655, 150], [0, 150]].forEach(([x, y]) => pen.lineTo(x, y)));
  at(pen, 75, 75, { scale: 150 / 192 }, () => badge(pen, game, phase, 0));
  words(pen, game.name, 180, 52, 64, { ...game.look, align: 'left' });
  Object.assign(pen, { font: '34px Poster', fillStyle: '#ffffff' });
  pen.fillText(game.slogan, 178, 116);
  at(pen, 822, 75, { scale: 1 + Math.sin(phase * TURN) * 0.04 }, () => {
    box(pen, -106, -40, 212, 80, 40, game.colours.button);
    Object.assign(pen, { font: '44px Poster', fillStyle: game.colours.dark, textAlign: 'center' });
    pen.fillText('PLAY', 0, 2);
  });
});

export const writePng = (canvas, path) => execFileSync('convert', ['png:-', '-strip', '-colors', '255', path], { input: canvas.encodeSync('png') });

/** Delays are hundredths of a second, one for each frame. */
export function writeGif(delays, frameAt, options, path) {
  // Each frame becomes a MIFF image with its own delay, and joined end to end they read as one
  // sequence. Four frames get the phases 0, 0.25, 0.5 and 0.75; 1 is left out because it would
  // repeat the first.
  const frames = delays.map((delay, index) =>
    execFileSync('convert', ['-delay', `${delay}`, 'png:-', 'miff:-'], { input: frameAt(index / delays.length).encodeSync('png') }));
  execFileSync('convert', ['miff:-', '-loop', '0', '+dither', '-colors', '96', ...options, path], { input: Buffer.concat(frames) });
}
