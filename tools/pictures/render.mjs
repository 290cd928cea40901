// node render.mjs [NAME...] draws the named pictures, or all of them, into content/gameChatImages.
// CHROMIUM=/path/to/it chooses the browser, OUT=folder another target.
import { spawn } from "node:child_process";
import { once } from "node:events";
import fs from "node:fs/promises";
import http from "node:http";
import os from "node:os";
import path from "node:path";
import { buffer } from "node:stream/consumers";
import { fileURLToPath } from "node:url";

/**
 * The wait is per picture, so a long run may take more than these five minutes in total.
 */
const PATIENCE_MS = 300_000;
const TYPES = { ".js": "text/javascript", ".html": "text/html", ".woff2": "font/woff2" };
/**
 * WebGL goes through ANGLE to SwiftShader, which renders on the CPU, so no graphics card is
 * needed.
 */
const FLAGS = [
  "--headless=new",
  "--no-sandbox",
  "--no-first-run",
  "--disable-background-networking",
  "--disable-sync",
  "--disable-component-update",
  "--use-gl=angle",
  "--use-angle=swiftshader",
  "--enable-unsafe-swiftshader",
  "--ignore-gpu-blocklist",
];
const here = path.dirname(fileURLToPath(import.meta.url));
const out = process.env.OUT ?? path.join(here, "../../content/gameChatImages");

async function serveFile(request, response) {
  // Parsing the URL drops the query, so /page.html?name=x still finds page.html.
  const file = path.join(here, new URL(request.url, "http://localhost").pathname);
  // A failed read becomes null, which ends as a 404 with an empty body.
  const bytes = await fs.readFile(file).catch(() => null);
  response.writeHead(bytes ? 200 : 404, { "content-type": TYPES[path.extname(file)] ?? "application/octet-stream" });
  response.end(bytes);
}

// The page answers with one POST: the picture to /save, or what went wrong to /fail.
function answerOf(server, browser) {
  // The first of timeout, browser error or POST settles the promise, and later ones change
  // nothing. Until then the same handler serves the page and its modules.
  return new Promise((resolve, reject) => {
    // Without unref a leftover timer would hold the process open after the last picture.
    setTimeout(() => reject(new Error("too slow")), PATIENCE_MS).unref();
    // A browser that can't be started is reported by this event, not by an exception from spawn.
    browser.on("error", reject);
    server.on("request", async (request, response) => {
      if (request.method !== "POST") return serveFile(request, response);
      const body = await buffer(request);
      response.end();
      if (request.url === "/save") resolve(body);
      else reject(new Error(String(body)));
    });
  });
}

async function draw(name) {
  // Port 0 lets the system pick a free port, which is known once listening has fired.
  const server = http.createServer().listen(0, "127.0.0.1");
  await once(server, "listening");
  const profile = await fs.mkdtemp(path.join(os.tmpdir(), "picture-"));
  const page = `http://127.0.0.1:${server.address().port}/page.html?name=${name}`;
  const browser = spawn(process.env.CHROMIUM ?? "chromium", [...FLAGS, `--user-data-dir=${profile}`, page], { stdio: "ignore" });
  try {
    const jpeg = await answerOf(server, browser);
    await fs.writeFile(path.join(out, `${name}.jpg`), jpeg);
    console.log(`${name}: ${Math.round(jpeg.length / 1024)} KB`);
  } catch (error) {
    console.error(`${name}: ${error.message}`);
    // Setting exitCode lets the loop go on to the next picture and still makes the run end as
    // failed.
    process.exitCode = 1;
  } finally {
    // The profile folder goes only after the browser has exited, since a running one may still
    // write there. kill returns false when there is no process left to signal, and waiting for an
    // exit would then hang.
    if (browser.kill()) await once(browser, "exit");
    server.close();
    await fs.rm(profile, { recursive: true, force: true, maxRetries: 10 });
  }
}

const all = (await fs.readdir(path.join(here, "scenes"))).map((file) => path.basename(file, ".js"));
for (const name of process.argv.length > 2 ? process.argv.slice(2) : all) await draw(name);
