// Fruit in rows of three, on a raft. The moves are played by the real rules before anything is drawn.
import { HEIGHT, WIDTH, box, burst, cheer, disc, down, emoji, glow, land, mix, noise, progress, smooth, sprite } from '../kit.mjs';

/**
 * Cells are numbered row by row from the top left: cell 8 is in row 1, column 2, with its middle
 * at 231, 363.
 */
const SIDE = 6;
const CELL = 78;
const JUICES = ['#b45cff', '#ff9d2e', '#ffe14d', '#ff4d6d', '#9be05a'];
const CHEERS = ['Juicy!', 'Splash!', 'Plum perfect!', 'High tide!'];
const fruit = await Promise.all(['grapes', 'tangerine', 'lemon', 'strawberry', 'kiwi-fruit'].map(emoji));
const [hand, palm, boat] = await Promise.all(['backhand-index-pointing-up', 'palm-tree', 'sailboat'].map(emoji));
const look = { ink: '#3b1668', face: ['#ffffff', '#ffc4ec'] };

const cells = [...Array(SIDE * SIDE).keys()];
const xOf = cell => 75 + (cell % SIDE) * CELL;
const yOf = cell => 285 + Math.floor(cell / SIDE) * CELL;
/**
 * Gives a new board and leaves the old one alone, since the steps keep theirs for drawing.
 */
const swapped = (board, [a, b]) => board.with(a, board[b]).with(b, board[a]);
/**
 * Fruit comes from numbered noise, so the same game is played on each run. Another start, or
 * another order of calls to anyFruit, changes everything after it.
 */
let draws = 40;
const anyFruit = () => Math.floor(noise(draws++) * fruit.length);

function matches(board) {
  // The check on the column keeps rows from running on into the next line. Columns need none,
  // because a cell below the board is undefined and equals no fruit.
  const runs = cells.flatMap(cell => [cell % SIDE < SIDE - 2 ? [cell, cell + 1, cell + 2] : [], [cell, cell + SIDE, cell + 2 * SIDE]]);
  // A row of four holds two runs of three that share cells, so the set counts each cell once.
  return [...new Set(runs.filter(run => run.every(cell => board[cell] === board[run[0]])).flat())];
}

/** The board once the gaps have closed, and how many rows each fruit fell. */
function settle(board, popped) {
  const next = { board: [], fell: [] };
  for (const cell of cells.toReversed()) {
    const column = cells.filter(other => other % SIDE === cell % SIDE);
    const kept = column.filter(other => !popped.includes(other));
    // What is kept moves to the bottom of its column. With cells 12, 18 and 24 popped from the
    // first column, 0, 6 and 30 remain; cell 24 takes the fruit of cell 6, which fell 3 rows, and
    // cell 12 finds none and gets a new one.
    const source = kept[column.indexOf(cell) - (SIDE - kept.length)];
    next.board[cell] = source === undefined ? anyFruit() : board[source];
    next.fell[cell] = source === undefined ? SIDE - kept.length : (cell - source) / SIDE;
  }
  return next;
}

function playAhead() {
  const steps = [];
  let board = cells.map(anyFruit);
  // New fruit can match again, so this repeats until the board is quiet and the first step is a
  // move.
  while (matches(board).length > 0) board = settle(board, matches(board)).board;
  // Each step starts where the last one ends. Going on to 9 seconds covers the 8 of the film.
  for (let start = 0; start < 9; start += steps.at(-1).length) {
    const popped = matches(board);
    // Matches pop before another move is made, so fruit that falls into a row sets off a further
    // pop.
    if (popped.length > 0) {
      const next = settle(board, popped);
      steps.push({ start, length: 0.62, board, popped, next });
      board = next.board;
      continue;
    }
    const moves = cells.flatMap(cell => [[cell, cell + 1], [cell, cell + SIDE]])
      .filter(([a, b]) => b < cells.length && (b - a === SIDE || b % SIDE > 0));
    const worth = move => matches(swapped(board, move)).length;
    // Takes the move that pops the most cells; among equals the later one wins, which tends
    // towards the bottom.
    const move = moves.reduce((best, other) => (worth(other) >= worth(best) ? other : best));
    steps.push({ start, length: 0.7, board, move });
    board = swapped(board, move);
  }
  return steps;
}

/**
 * Played once on loading, so play can draw any moment from the time alone, in any order.
 */
const steps = playAhead();

function backdrop(pen, time) {
  box(pen, 0, 0, WIDTH, HEIGHT, 0, down(pen, 0, 260, ['#8f5bea', '#ff9ecb', '#ffe2b0']));
  glow(pen, 400, 190, 150, '#fff6d0');
  sprite(pen, boat, 400 + time * 6, 180, 80, { turn: Math.sin(time * 2) * 0.06 });
  ['#37d0d6', '#20b3cf', '#1a93c4', '#1c72b4', '#21549c'].forEach((colour, wave) =>
    land(pen, colour, x => 212 + wave * 155 + Math.sin(x / 48 + time * (wave % 2 ? 1.3 : -1.1) + wave) * (4 + wave * 3)));
  disc(pen, 40, 330, 125, '#ffe2a0');
  sprite(pen, palm, 62, 150, 150);
}

function drawSwap(pen, { board, move: [a, b] }, age) {
  // The swap ends at 0.68 seconds, within the step's 0.7. The hand uses the same share and so
  // moves along with fruit a.
  const share = smooth(progress(age, 0.42, 0.26));
  for (const cell of cells) {
    const to = { [a]: b, [b]: a }[cell] ?? cell;
    const scale = cell === a ? 1 + 0.2 * progress(age, 0.25, 0.1) : 1;
    sprite(pen, fruit[board[cell]], mix(xOf(cell), xOf(to), share), mix(yOf(cell), yOf(to), share), 66, { scale });
  }
  const away = 90 * (1 - smooth(progress(age, 0, 0.3)));
  const how = { alpha: progress(age, 0, 0.15), turn: -0.35 };
  sprite(pen, hand, mix(xOf(a), xOf(b), share) + 28 + away, mix(yOf(a), yOf(b), share) + 52 + away, 120, how);
}

function drawPop(pen, { board, popped, next }, age) {
  pen.save();
  box(pen, 36, 246, 468, 468, 18, '#0000');
  // New fruit starts above the top row, and the clip hides it until it falls into the board.
  pen.clip();
  for (const cell of cells) {
    if (age < 0.22) {
      // Popped fruit first swells to 1.3 and is down to about 0.04 at 0.22 seconds, when the next
      // board takes over. A longer shrink would carry the cosine below zero.
      const scale = popped.includes(cell) ? 1.3 * Math.cos(age * 7) : 1;
      sprite(pen, fruit[board[cell]], xOf(cell), yOf(cell), 66, { scale });
    } else {
      // The fruit is already in its new cell and is drawn higher by the rows it still has to fall,
      // faster and faster until 0.56 seconds.
      sprite(pen, fruit[next.board[cell]], xOf(cell), yOf(cell) - next.fell[cell] * CELL * (1 - progress(age, 0.22, 0.34) ** 2), 66);
    }
  }
  pen.restore();
  // Comes after the restore, so the juice may fly past the edge of the board.
  popped.forEach(cell => burst(pen, xOf(cell), yOf(cell), age - 0.05, JUICES[board[cell]]));
}

export default {
  name: 'Plumtide',
  slogan: 'Match the fruit, ride the tide',
  facts: 'Puzzle · 900 beaches',
  rating: '4.7',
  captions: ['Three in a row?', 'Make waves!'],
  still: { time: 0.5, top: 315 },
  look,
  colours: { dark: '#2a1150', mid: '#8f4be0', light: '#ff9ecb', button: '#ffd23f' },

  play(pen, time) {
    backdrop(pen, time);
    box(pen, 22, 240, 496, 498, 30, '#9a5a2e');
    box(pen, 22, 232, 496, 496, 30, '#e9b271');
    box(pen, 36, 246, 468, 468, 18, '#ffe9c4');
    // Rows have an even number of cells, so odd cells alone would give stripes. Adding the row
    // makes a chequered board.
    cells.filter(cell => (cell + Math.floor(cell / SIDE)) % 2).forEach(cell => box(pen, xOf(cell) - 37, yOf(cell) - 37, 74, 74, 14, '#ffd9a1'));
    const step = steps.findLast(candidate => candidate.start <= time);
    (step.move ? drawSwap : drawPop)(pen, step, time - step.start);
    // Cheers start when a swap ends, which is when its pop begins. Pops that follow by themselves
    // get none.
    steps.filter(other => other.move).forEach((swap, count) =>
      cheer(pen, CHEERS[count % CHEERS.length], 270, 400, time - swap.start - swap.length, look));
  },

  emblem(pen) {
    box(pen, 0, 0, 192, 192, 0, down(pen, 0, 150, ['#ff9ecb', '#ffe2b0']));
    glow(pen, 96, 80, 100, '#ffffff');
    land(pen, '#37d0d6', x => 132 + Math.sin(x / 16) * 6);
    sprite(pen, fruit[3], 36, 122, 64, { turn: -0.4 });
    sprite(pen, fruit[2], 158, 120, 64);
    sprite(pen, fruit[0], 96, 84, 136);
    // Drawn last, so the front wave covers the lower part of the fruit.
    land(pen, '#1a93c4', x => 158 + Math.sin(x / 16 + 2) * 7);
  },
};
