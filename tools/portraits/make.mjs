// node make.mjs [NAME...] draws these people, or everybody, into content/portraits. OUT=folder chooses another target.
import fs from "node:fs";
import path from "node:path";
import { fileURLToPath } from "node:url";
import { createAvatar } from "@dicebear/core";
import * as peeps from "@dicebear/open-peeps";
import { Resvg } from "@resvg/resvg-js";
import { EXTRAS, penny } from "./extras.mjs";

const here = path.dirname(fileURLToPath(import.meta.url));
/**
 * A relative OUT counts from the folder the command runs in, the default from the script's own
 * folder. The folder must exist already, since save only writes files.
 */
const out = process.env.OUT ?? path.join(here, "../../content/portraits");
const book = JSON.parse(fs.readFileSync(path.join(here, "portraits.json"), "utf8"));

/**
 * Returns the drawing without its outer svg element, so that figure can put it in a group. The
 * fixed seed makes options that nobody chose come out alike on each run.
 */
function fromLibrary(chosen, face) {
  const options = {
    seed: "story",
    face: [face],
    maskProbability: 0,
    accessoriesProbability: chosen.accessories ? 100 : 0,
    facialHairProbability: chosen.facialHair ? 100 : 0,
    headContrastColor: ["2c1b18"],
  };
  // This comes after the defaults, so a chosen headContrastColor replaces the one above. A list of
  // one leaves the library no choice.
  for (const [option, value] of Object.entries(chosen)) options[option] = [value];
  const svg = createAvatar(peeps, options).toString();
  return svg.slice(svg.indexOf("<g mask"), svg.lastIndexOf("</svg>")).replace('<g mask="url(#viewboxMask)">', '<g fill="none">');
}

// The library paints hats in the colour of the clothes, so a hat of our own colour repaints everything after the body.
function withHat(svg, variant) {
  if (!variant.hat) return svg;
  const head = svg.indexOf('<g transform="matrix(');
  // The search includes the "#", so clothingColor is written without it and hat with it.
  return svg.slice(0, head) + svg.slice(head).replaceAll("#" + variant.options.clothingColor, variant.hat);
}

function figure(who, variant, mood) {
  if (variant.drawn) return penny(mood);
  // The variant's own face for a mood wins over the person's, and that over the book's.
  const face = variant.moods?.[mood] ?? who.moods?.[mood] ?? book.moods[mood];
  const view = who.view ?? book.view;
  const extras = (variant.extras ?? []).map(([name, ...colors]) => EXTRAS[name](...colors)).join("");
  const drawing = withHat(fromLibrary(variant.options, face), variant) + extras;
  return `<g transform="translate(${view.x} ${view.y}) scale(${view.scale})">${drawing}</g>`;
}

function save(name, background, drawing) {
  const ground = `<rect width="704" height="704" fill="${book.backgrounds[background]}"/>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 704 704">${ground}${drawing}</svg>`;
  fs.writeFileSync(path.join(out, `${name}.png`), new Resvg(svg, { fitTo: { mode: "width", value: book.size } }).render().asPng());
}

const named = process.argv.slice(2);
for (const who of book.characters.filter((who) => named.length === 0 || named.includes(who.name))) {
  for (const [key, variant] of Object.entries(who.variants)) {
    for (const mood of Object.keys(book.moods)) {
      // One drawing serves both pictures, which differ only in their ground. Moods come from the
      // book, so one that only a person or variant lists is not drawn.
      const drawing = figure(who, variant, mood);
      save(`${who.name}-${key}-${mood}`, variant.background, drawing);
      if (who.phone) save(`${who.name}-${key}-phone-${mood}`, who.phone, drawing);
    }
  }
}
