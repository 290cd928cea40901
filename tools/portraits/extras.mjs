// What the library does not draw: clothes, things and Penny, in the same thick black line.
// Coordinates are those of the library's drawing: ear 230,390; chin 450,555; neckline 247,598 to 521,598, lowest at 395,700.
const o = (w = 13) => `stroke="#000" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round"`;
/**
 * One shape as a piece of SVG text. A w of 0 leaves out the line altogether, for patches of skin
 * or shirt whose edges get covered by other pieces.
 */
const p = (d, fill = "none", w = 13) => `<path d="${d}" fill="${fill}" ${w ? o(w) : ""}/>`;
/**
 * The same for a round, with a thinner line of 9 unless told otherwise.
 */
const c = (x, y, r, fill, w = 9) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${w ? o(w) : ""}/>`;
/**
 * A coloured strip with black edges, made by drawing the path twice: first black and 22 wider,
 * then the colour on top. That leaves 11 of black on both sides and round the ends, whatever the
 * width. A fill couldn't do this for an open path.
 */
const band = (d, color, w) =>
  `<path d="${d}" fill="none" ${o(w + 22)}/><path d="${d}" fill="none" stroke="${color}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * Nearly the library's own neckline, drawn again because the coat's shirt patch is painted over
 * it.
 */
const neckline = p("M247 598C272 664 328 699 393 699 458 699 508 664 520 600");
/**
 * Two points that meet at (390, 704) in the middle of the neckline. The shirt, the cardigan and
 * the uniform share them, so a change here shows in all three.
 */
const collar = (color) =>
  p("M246 594C228 618 218 640 214 662L326 752 390 704C330 698 274 664 246 594Z", color) +
  p("M522 594C540 614 550 636 554 658L456 752 390 704C452 698 508 664 522 594Z", color);
/**
 * Each entry is a function, even where it takes nothing, so a caller can treat them alike; it
 * gives back a string of SVG shapes. Later shapes in a string cover earlier ones, so the order of
 * the pieces is the order of the layers. Things that are held or worn at an angle are drawn
 * straight and then turned by a group.
 */
export const EXTRAS = {
  // The shirt has no line of its own; neckline and lapels come after it and cover its bare edges.
  coat: (lapel, shirt) =>
    p("M262 640C300 700 345 706 393 706 446 706 494 690 512 640L480 860H310Z", shirt, 0) +
    neckline +
    p("M243 592C206 610 190 640 184 670L238 702 212 740 350 860H384C344 770 284 692 243 592Z", lapel) +
    p("M523 592C556 612 570 640 576 668L530 700 554 738 440 860H402C446 770 498 692 523 592Z", lapel),
  // The lapel on the right of the picture goes first, so the left one crosses over it. The skin in
  // the opening is a fixed colour here, not one that the caller gives.
  robe: (lapel) =>
    p("M262 640C300 700 345 706 393 706 446 706 494 690 512 640L392 800Z", "#c98d66", 0) +
    p("M523 592C566 616 584 660 570 700L430 860H350L376 780C440 720 500 672 523 592Z", lapel) +
    p("M243 592C196 616 178 660 196 706L352 860H430C380 780 280 700 243 592Z", lapel),
  // The knot is 54 wide at the top, narrows to 30 at y 748 and then widens to the lower edge. The
  // uniform has a copy of this path.
  tie: (color) => p("M366 716H420L408 748 428 860H358L378 748Z", color),
  // Both edges end at (392, 850), where the second lies over the first. They come last, to cover
  // the sides of the shirt and the collar.
  cardigan: (edge, shirt) =>
    p("M262 640C300 700 345 706 393 706 446 706 494 690 512 640L396 860Z", shirt, 0) +
    collar(shirt) +
    band("M240 612C262 690 330 770 392 850", edge, 22) +
    band("M527 612C506 690 450 770 392 850", edge, 22),
  // Drawn level along y 301 and then turned about (240, 300), just above the ear. The tip goes
  // from (330, 301) to about (323, 264), and the blunt end drops to about (124, 353).
  pencil: () =>
    `<g transform="rotate(-24 240 300)">${p("M112 286H286L330 301 286 316H112Z", "#f0b13e", 11)}${p("M286 286L330 301 286 316Z", "#f6dcb4", 11)}${p("M112 286H142V316H112Z", "#e07a6a", 11)}</g>`,
  // It turns about its own middle, (508, 522), so changing the angle doesn't move it along the
  // cheek.
  plaster: () =>
    `<g transform="rotate(-28 508 522)"><rect x="470" y="506" width="78" height="32" rx="15" fill="#fff0d8" ${o(9)}/><path d="M498 516v12M520 516v12" ${o(6)}/></g>`,
  // The straps go down to 770, but the bib starts at 762 and is painted over them, which hides
  // their round ends.
  apron: (color) =>
    band("M262 640L292 770", color, 20) + band("M508 640L492 770", color, 20) + p("M262 762C340 776 440 776 522 762L540 860H244Z", color),
  pearl: () => c(268, 552, 17, "#fffaf0", 9),
  // Not a band(): with a cord of only 7, that would leave 11 of black on each side. Here it is 5.
  // Both strokes have to keep the same path.
  cord: (color) =>
    `<path d="M236 374C160 440 150 540 232 592" fill="none" ${o(17)}/><path d="M236 374C160 440 150 540 232 592" fill="none" stroke="${color}" stroke-width="7" stroke-linecap="round"/>`,
  // The skin goes under the green edging, which covers its unlined sides. Its colour should be
  // that of the portrait's own neck.
  scrubs: (skin) => p("M256 614L390 782 514 614Z", skin, 0) + band("M243 604L390 792 525 604", "#3f7a5a", 14),
  // The thick black stroke is 50 wide on a body whose outline spans 66 to 114, so it covers the
  // body from edge to edge. It has no round caps and stops exactly at 128 and 262.
  pen: () =>
    `<g transform="rotate(-52 205 90)">${p("M22 72H292L344 90 292 108H22Z", "#fff6e6", 12)}${p("M22 72H128V108H22Z", "#d8643c", 12)}<path d="M128 90H262" stroke="#000" stroke-width="50"/></g>`,
  // The hose is first, so the body and the valve cover its start. The valve's path is left open at
  // the bottom: it is still filled, but no line is drawn between it and the bottle.
  extinguisher: () =>
    `<g transform="rotate(-9 560 760)">${p("M560 672C610 640 668 668 676 730", "none", 17)}${p("M488 880V742C488 690 620 690 620 742V880Z", "#dd3b2c")}${p("M530 700V664H580V700", "#2b2b2b")}${p("M516 662H612", "none", 22)}${p("M490 782H618V830H490Z", "#fff3e0", 11)}</g>`,
  // The zip starts at 706 but the collar, painted next, reaches down to about 722 and hides its
  // upper end.
  tracksuit: (edge) =>
    p("M393 706V860", "none", 12) +
    p(
      "M240 590C222 612 220 640 230 664 290 742 482 742 538 664 546 636 540 610 526 590 510 664 455 699 393 699 320 699 265 664 240 590Z",
      edge,
    ) +
    '<path d="M176 612C112 660 74 730 52 860M206 604C146 660 110 740 92 860" fill="none" stroke="#fff6e6" stroke-width="15"/><path d="M590 632C630 670 656 740 664 860" fill="none" stroke="#fff6e6" stroke-width="15"/>',
  // Sticks, then noodles, then the box, so each is stuck into the next. In the transform the turn
  // about (590, 740) is done first and the shift afterwards.
  noodles: () =>
    `<g transform="translate(-14 8) rotate(5 590 740)">${band("M648 560L584 720", "#c98d52", 6)}${band("M690 580L606 720", "#c98d52", 6)}${p("M520 716C520 676 560 690 570 700 572 664 612 672 616 698 640 676 668 690 664 716Z", "#f7cf6a", 11)}${p("M504 714H680L654 870H530Z", "#fff6e6")}${p("M548 780C566 760 580 800 598 780 614 762 628 796 638 782", "none", 10)}</g>`,
  shirt: (color) => collar(color) + p("M390 712V860", "none", 11) + c(410, 780, 7, "#000", 0),
  // The white front lies over both dark halves, and the bow lies over that. The bow is the same as
  // the one in the bow entry, knot included.
  waistcoat: (color, tie) =>
    p("M212 600C160 650 136 740 130 860H392C350 800 280 720 243 592Z", color) +
    p("M552 612C604 660 626 740 632 860H392C440 800 500 720 523 592Z", color) +
    p("M268 650L392 820 512 650C490 690 446 699 393 699 336 699 294 690 268 650Z", "#fff9ec", 11) +
    p("M393 728L330 692V766ZM393 728L456 692V766Z", tie) +
    c(393, 728, 14, tie, 10),
  // The tie comes before the collar here, so that the collar's points cover the upper corners of
  // the knot.
  uniform: (shirt, tie) =>
    p("M366 716H420L408 748 428 860H358L378 748Z", tie) +
    collar(shirt) +
    p("M556 744L590 730 624 744C626 786 612 806 590 818 568 806 554 786 556 744Z", "#f5bc4f", 11),
  // Crown and band share the curve from (196, 226) to (590, 214), so no gap shows between them.
  // Change it in both. The peak and the badge lie on top.
  cap: (color, dark) =>
    p("M196 226C150 130 270 44 410 46 548 48 634 118 590 214 460 172 320 180 196 226Z", color) +
    p("M196 226C320 180 460 172 590 214L588 268C470 226 330 234 208 284Z", dark) +
    p("M392 236C470 226 540 238 590 262 628 284 640 306 636 318 560 300 470 292 398 290 384 274 384 250 392 236Z", dark) +
    p("M436 92L464 78 492 92C494 126 482 142 464 150 446 142 434 126 436 92Z", "#f5bc4f", 11),
  // The four rings, 28 apart, start at 706 and end at 728, so they reach over the top edge at 716.
  notebook: () =>
    `<g transform="rotate(-10 250 770)">${p("M170 716H300V880H170Z", "#fff6e6")}${p("M170 716H300V746H170Z", "#d8643c")}<path d="M194 706v22M222 706v22M250 706v22M278 706v22" ${o(9)}/><path d="M192 778h84M192 806h60" ${o(8)}/></g>`,
  lead: (color) => band("M238 604C214 690 244 780 300 860", color, 17) + band("M528 606C552 690 520 780 470 860", color, 17),
  carrier: () =>
    band("M206 612C240 700 270 770 300 850", "#8fb7b4", 34) +
    band("M560 616C540 700 520 770 486 850", "#8fb7b4", 34) +
    p("M296 790C300 700 490 700 494 790V860H296Z", "#c98b68") +
    p("M288 772C284 664 504 664 502 772 440 752 350 752 288 772Z", "#8d4668") +
    c(394, 676, 21, "#7fa06a", 11) +
    p("M340 800Q356 812 372 800M418 800Q434 812 450 800", "none", 10),
  // The straps run 12 below the bib's top edge and are covered there; the buttons then sit over
  // their hidden ends.
  overalls: (color) =>
    band("M216 612L290 780", color, 30) +
    band("M566 626L500 780", color, 30) +
    p("M256 768H534L552 870H238Z", color) +
    c(290, 776, 15, "#fff3d0", 10) +
    c(500, 776, 15, "#fff3d0", 10),
  // The first patch is solid and in the face's own colour, so it wipes out what the portrait has
  // there. The soot above it is only a third opaque and would let it show through. Short strokes
  // are then drawn on the clean patch.
  soot: (skin) =>
    `<ellipse cx="518" cy="318" rx="40" ry="30" fill="${skin}"/><ellipse cx="520" cy="314" rx="38" ry="25" fill="#3a2a24" opacity=".32"/><path d="M492 322l3-9M508 312l2-10M526 312l5-9M541 324l6-7" ${o(7)}/><path d="M556 282C542 262 574 250 560 226" fill="none" ${o(9)}/>`,
  ring: (skin) => {
    // One point for each finger. A finger runs from 78 left and 16 below to 22 right and 8 above,
    // so the first goes from (222, 758) to (322, 734).
    const f = [
      [300, 742],
      [306, 776],
      [314, 810],
      [324, 844],
    ];
    // The scaling is done before the shift, and it thickens the lines as well: the 24 of a finger
    // becomes about 33. The stone, last and on top, lands near (246, 799).
    return (
      '<g transform="translate(-118 -262) scale(1.36)">' +
      f.map(([x, y]) => band(`M${x - 78} ${y + 16}L${x + 22} ${y - 8}`, skin, 24)).join("") +
      c(268, 780, 22, "#1fae6a", 10) +
      "</g>"
    );
  },
  book: () =>
    `<g transform="rotate(5 400 780)">${p("M262 716H538V880H262Z", "#2f6f8a")}${p("M262 716H290V880H262Z", "#23566c")}${p("M392 880L400 776H440L448 880Z", "#fff6e6", 10)}${p("M396 820H444L446 846H394Z", "#d8643c", 0)}${p("M398 776V746H442V776Z", "#f7cf6a", 10)}${p("M390 746Q420 716 450 746Z", "#d8643c", 10)}<path d="M470 752l34-10M470 768l36 4M368 752l-34-10M368 768l-36 4" stroke="#f7cf6a" stroke-width="8" stroke-linecap="round"/></g>`,
  // The neck piece is the same path as in the tracksuit. The buttons stand in two columns, on
  // either side of the front's curved edge.
  chef: (color) =>
    p(
      "M240 590C222 612 220 640 230 664 290 742 482 742 538 664 546 636 540 610 526 590 510 664 455 699 393 699 320 699 265 664 240 590Z",
      color,
    ) +
    p("M330 724C350 780 352 820 350 860", "none", 11) +
    [
      [386, 760],
      [386, 810],
      [456, 752],
      [456, 804],
    ]
      .map(([x, y]) => c(x, y, 10, "#26383b", 0))
      .join(""),
  // The stripes are wide strokes with flat ends. The hanging end is painted after those of the
  // loop and covers what lies beneath it, so it needs a stripe of its own afterwards.
  scarf: (color, stripe) =>
    p(
      "M222 588C204 640 214 700 262 730 350 770 450 764 526 724 560 690 560 636 536 592 500 660 452 690 393 690 326 690 268 650 222 588Z",
      color,
    ) +
    `<path d="M268 660L244 716M330 700L318 748M462 694L474 742M516 648L544 698" stroke="${stripe}" stroke-width="24"/>` +
    p("M470 734L500 870H582L536 716Z", color) +
    `<path d="M500 790L566 776" stroke="${stripe}" stroke-width="24"/>`,
  // Drawn round its own middle line at x 0 and then moved as a whole: the foot at y 160 comes out
  // at 872. To shift the pawn, change only the translate.
  pawn: () =>
    `<g transform="translate(232 712)">${p("M-52 160C-50 110 -24 100 -20 56H20C24 100 50 110 52 160Z", "#26383b")}${p("M-34 52H34", "none", 24)}${c(0, 14, 34, "#26383b", 12)}<path d="M-12 4Q-8 -8 4 -10" stroke="#fff" stroke-width="7" fill="none" stroke-linecap="round"/></g>`,
  // The brim is 38 of black under 16 of colour, the same 11 on each side that band() leaves. It
  // comes after the shell to cover its lower edge, and the leaves and the berry sit on top.
  helmet: (color) =>
    p("M186 250C170 120 270 56 402 58 534 60 622 130 606 250Z", color) +
    p("M160 262C280 226 500 226 640 258", "none", 38) +
    `<path d="M160 262C280 226 500 226 640 258" fill="none" stroke="${color}" stroke-width="16" stroke-linecap="round"/>` +
    p(
      "M396 66C360 30 322 30 300 44 324 76 360 80 396 66ZM402 66C392 30 404 10 424 -2 440 26 432 52 402 66ZM408 66C440 34 478 36 498 52 474 80 442 82 408 66Z",
      "#7fc06a",
      11,
    ) +
    c(402, 80, 25, "#e0566a", 11),
  ear: (color) => p("M256 350C224 336 202 362 203 392 205 430 234 444 254 434", color) + p("M236 382C252 380 262 392 262 404", "none", 11),
  manual: () =>
    `<g transform="rotate(-14 210 770)">${p("M138 690H276V880H138Z", "#a8402e")}${p("M276 700H296V880H276Z", "#fff6e6", 11)}<path d="M170 736h74M170 764h74" stroke="#f5bc4f" stroke-width="11" stroke-linecap="round"/></g>`,
  rollneck: (color) =>
    p(
      "M244 580C222 600 220 648 238 672 300 744 480 744 532 672 546 644 542 604 526 586 500 646 450 668 393 668 330 668 276 640 244 580Z",
      color,
    ),
  // Black 19 wide under yellow 8 leaves 5.5 on both sides, and the middle of the hoop stays open.
  hoop: () =>
    `<circle cx="238" cy="466" r="25" fill="none" ${o(19)}/><circle cx="238" cy="466" r="25" fill="none" stroke="#f5bc4f" stroke-width="8"/>`,
  buttons: (edge) =>
    p("M242 590C222 612 220 650 236 676L392 736 540 672C548 640 542 610 526 590 500 650 450 676 393 676 330 676 276 650 242 590Z", edge) +
    p("M392 736V870", "none", 12) +
    c(392, 706, 15, "#f3e4c4", 9) +
    c(420, 762, 15, "#f3e4c4", 9) +
    c(420, 812, 15, "#f3e4c4", 9),
  bow: (color) => p("M393 728L330 692V766ZM393 728L456 692V766Z", color) + c(393, 728, 14, color, 10),
  // The same four fingers and the same transform as in the ring, with cloth in place of skin and
  // no stone. Keep the two lists alike, or the hand will change its place along with the glove.
  glove: (color) =>
    `<g transform="translate(-118 -262) scale(1.36)">${[
      [300, 742],
      [306, 776],
      [314, 810],
      [324, 844],
    ]
      .map(([x, y]) => band(`M${x - 78} ${y + 16}L${x + 22} ${y - 8}`, color, 24))
      .join("")}</g>`,
  // y 0 is the top of the wax, so flame and wick have negative heights. The glow is first and
  // partly clear, with its middle at -62, about halfway up the flame.
  candle: () =>
    `<g transform="translate(590 712)"><circle cx="0" cy="-62" r="86" fill="#fff1b8" opacity=".45"/>${p("M-30 0H30V180H-30Z", "#fff6e6")}${p("M0 0V-18", "none", 9)}${p("M0 -112C34 -72 32 -24 0 -20 -32 -24 -34 -72 0 -112Z", "#f7b23e", 11)}${p("M-30 22C-22 60 -8 50 -6 26", "none", 8)}</g>`,
  // The handle is first, so that the rim covers its upper end. The glass is only 30% white, and
  // the face behind it stays visible.
  magnifier: () =>
    `<path d="M362 446L262 640" ${o(40)}/><path d="M362 446L262 640" stroke="#d8643c" stroke-width="17" stroke-linecap="round"/><circle cx="412" cy="368" r="82" fill="#fff" opacity=".3"/><circle cx="412" cy="368" r="82" fill="none" ${o(32)}/><circle cx="412" cy="368" r="82" fill="none" stroke="#f5bc4f" stroke-width="11"/><path d="M366 338Q378 312 404 306" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round"/>`,
  blanket: (color, stripe) =>
    p("M226 560C130 600 40 700 -10 880H360C340 800 280 720 262 640Z", color) +
    p("M540 566C620 600 680 720 700 880H420C450 790 500 720 514 640Z", color) +
    `<path d="M190 592C110 660 60 760 36 870M236 660C210 730 200 800 200 870M566 594C620 660 650 760 660 870M528 690C510 750 500 810 496 870" fill="none" stroke="${stripe}" stroke-width="13"/>`,
  // The same turn as the pencil's, so it sits in the same place by the ear. The blade starts at
  // 214 and the handle, painted later, goes to 220 and hides the joint.
  screwdriver: () =>
    `<g transform="rotate(-24 240 300)">${p("M214 301H350", "none", 22)}<path d="M214 301H346" stroke="#d5dbdb" stroke-width="7"/>${p("M96 280H206C220 280 220 322 206 322H96C80 322 80 280 96 280Z", "#e3ac4c", 11)}</g>`,
  // The case has a radius of 52 round (582, 742), so its top is at 690, where the winder starts.
  // The chain is first and passes under the case.
  watch: () =>
    '<path d="M470 776C500 830 540 826 566 790" fill="none" stroke="#000" stroke-width="19"/><path d="M470 776C500 830 540 826 566 790" fill="none" stroke="#f5bc4f" stroke-width="7"/>' +
    c(582, 742, 52, "#f5bc4f", 13) +
    c(582, 742, 35, "#fffaf0", 8) +
    p("M582 720V742L600 750", "none", 8) +
    p("M582 690V676", "none", 17),
};
// Penny: whatever happens, the mouth goes on smiling. Only the rest of the face knows better.
export function penny(mood) {
  // The glint keeps its size and its distance from the middle, also in the larger eyes of the
  // worried face.
  const eye = (x, y, rx = 17, ry = 27) =>
    `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="#000"/><circle cx="${x + 5}" cy="${y - 9}" r="6" fill="#fff"/>`;
  // All four faces are made on each call and one is picked by name. The mood must be calm, happy,
  // worried or angry: any other name finds nothing, and the word "undefined" would end up in the
  // drawing.
  const face = {
    calm:
      p("M262 262Q296 232 330 258M420 254Q452 230 484 258", "none", 15) +
      eye(300, 322) +
      eye(452, 322) +
      p("M290 410Q376 494 466 404", "none", 16),
    happy:
      p("M254 246Q292 208 330 238M420 236Q456 206 492 244", "none", 15) +
      p("M266 328Q298 280 332 326M420 326Q454 280 486 326", "none", 17) +
      p("M276 392H480C474 500 284 504 276 392Z", "#7a1f22", 15) +
      p("M318 458C350 430 406 430 440 456 410 486 348 488 318 458Z", "#ec7f6d", 0),
    worried:
      p("M256 262L326 228M426 226L494 258", "none", 15) +
      eye(300, 322, 20, 31) +
      eye(452, 322, 20, 31) +
      p("M284 404C296 440 314 414 330 440 346 470 362 438 380 458 398 470 410 434 428 442 446 444 448 414 470 402", "none", 15) +
      p("M540 214C566 254 574 274 556 290 538 302 516 290 520 268 522 250 532 236 540 214Z", "#cfeef2", 11),
    angry:
      p("M250 238L336 276M414 276L500 234", "none", 19) +
      p("M270 318H332M420 318H484", "none", 22) +
      p("M282 404H474C470 470 290 474 282 404Z", "#fff", 14) +
      p("M330 406V458M378 406V462M426 406V458M286 432H470", "none", 8),
  }[mood];
  // Taking off 17 and 9, half the width and height, puts each scrap's middle on its point. It also
  // turns about that point, so the angle never moves it. Other moods get an empty string.
  const confetti =
    mood === "happy"
      ? [
          [92, 96, "#d8643c", 20],
          [604, 84, "#fff3e0", -25],
          [70, 560, "#fff3e0", 40],
          [628, 590, "#d8643c", 10],
          [360, 34, "#7d3f5c", 60],
        ]
          .map(
            ([x, y, f, r]) =>
              `<rect x="${x - 17}" y="${y - 9}" width="34" height="18" transform="rotate(${r} ${x} ${y})" fill="${f}" ${o(7)}/>`,
          )
          .join("")
      : "";
  return (
    confetti +
    p("M372 70C560 66 640 210 634 356 628 520 520 640 366 636 208 632 108 520 112 352 116 192 214 74 372 70Z", "#d08f2a") +
    p("M352 66C530 62 606 204 600 350 594 510 494 626 348 622 196 618 100 510 104 348 108 190 204 70 352 66Z", "#f7c455") +
    '<path d="M350 112C500 108 558 226 554 346 548 480 466 578 348 576 224 572 148 482 150 346 152 218 230 116 350 112Z" fill="none" stroke="#d08f2a" stroke-width="13" stroke-dasharray="2 27" stroke-linecap="round"/>' +
    face +
    // headset
    p("M112 330C92 130 230 26 356 28 486 30 618 130 604 322", "none", 42) +
    '<path d="M112 330C92 130 230 26 356 28 486 30 618 130 604 322" fill="none" stroke="#2f7f82" stroke-width="18"/>' +
    p("M74 300C64 280 136 272 142 296L150 420C148 444 84 446 78 424Z", "#2f7f82") +
    p("M574 290C582 270 640 276 644 298L640 418C634 440 574 440 570 418Z", "#2f7f82") +
    p("M112 436C120 540 190 570 262 548", "none", 15) +
    `<ellipse cx="282" cy="540" rx="32" ry="21" transform="rotate(-14 282 540)" fill="#26383b" ${o(11)}/>`
  );
}
