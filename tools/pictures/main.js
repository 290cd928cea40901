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

try {
  const { default: draw } = await import(`./scenes/${name}.js`);
  await document.fonts.load("80px Hand");
  await send("/save", await smallJpeg(await draw(1200, 900)));
} catch (error) {
  await send("/fail", String(error?.stack ?? error));
}
