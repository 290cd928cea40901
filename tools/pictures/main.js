// Runs in the browser: draws one picture and hands it to render.mjs as a JPEG below the size limit.
const MOST_BYTES = 168000;
const name = new URLSearchParams(location.search).get("name");
const send = (path, body) => fetch(path, { method: "POST", body });

async function smallJpeg(canvas) {
  for (let quality = 0.9; ; quality -= 0.05) {
    const jpeg = await new Promise((done) => canvas.toBlob(done, "image/jpeg", quality));
    if (jpeg.size <= MOST_BYTES || quality < 0.35) return jpeg;
  }
}

// A chat shows it this large on the largest screens; more would only weigh on the player's memory.
function shrunk(canvas) {
  const small = Object.assign(document.createElement("canvas"), { width: 800, height: 600 });
  const pen = small.getContext("2d");
  pen.imageSmoothingQuality = "high";
  pen.drawImage(canvas, 0, 0, small.width, small.height);
  return small;
}

try {
  const { default: draw } = await import(`./scenes/${name}.js`);
  await document.fonts.load("80px Hand");
  await send("/save", await smallJpeg(shrunk(await draw(1200, 900))));
} catch (error) {
  await send("/fail", String(error?.stack ?? error));
}
