"""Measure every file and write README.md. Usage: report.py CONTENT_FOLDER"""
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

import synth as sy
from make_sfx import SFX
from make_voices import CAST, COMPANION

HOME = Path(__file__).resolve().parent.parent
MUSIC = dict(home="home screen; default music of the sound manager", day_calm="chapter music of quiet days", day_tense="chapter music of days with trouble",
             ride="delivery rides, walks in the street", battle="crew battle, drawing fight", board="reward board, spin wheel, slot wheel",
             companion="companion chat; play it in the group \"ChatBotVolume\", because opening the chat mutes \"MusicVolume\"")


def measure(path):
    """Length, integrated loudness and true peak as ffmpeg sees them, plus what the ends look like."""
    log = subprocess.run(["ffmpeg", "-hide_banner", "-nostats", "-i", str(path), "-af", "apad=pad_dur=0.5,ebur128=peak=true:dualmono=true", "-f", "null", "-"], capture_output=True, text=True).stderr
    log = log[log.rindex("Summary:"):]
    get = lambda k: float(re.search(k + r":\s+(-?[\d.]+|-inf)", log)[1])
    ch = int(subprocess.run(["ffprobe", "-v", "error", "-show_entries", "stream=channels", "-of", "csv=p=0", str(path)], capture_output=True, text=True).stdout)
    x = sy.decode(path, ch=ch)
    seam = np.concatenate([x[:, -2000:], x[:, :2000]], 1)
    d = np.abs(np.diff(seam, axis=1))
    return dict(seconds=round(x.shape[1] / sy.SR, 2), samples=x.shape[1], lufs=round(get("I"), 1), burst=round(float(sy.burst(x)), 1), peak=round(get("Peak"), 1),
                start=float(np.abs(x[:, :8]).max()), end=float(np.abs(x[:, -8:]).max()), seam=float(d[:, 1999].max() / (np.quantile(d, .99) + 1e-9)))


def main(root):
    rows, faults = [], []
    with ThreadPoolExecutor(6) as pool:
        files = sorted(p for k in ("sound", "vo") for p in (root / k).rglob("*") if p.suffix in (".ogg", ".mp3"))
        for p, m in zip(files, pool.map(measure, files)):
            kind = p.parent.name if p.parent.name in ("music", "sfx") else "voices"
            key = p.relative_to(root).as_posix() if kind == "voices" else p.stem
            loop = kind == "music" or kind == "sfx" and SFX[key]["loop"]
            rows.append(dict(kind=kind, id=key, loop=loop, **m))
            if m["peak"] > -.5:
                faults.append(f"{key}: peak {m['peak']} dB")
            if loop and m["seam"] > 2.5:
                faults.append(f"{key}: the loop's seam jumps ({m['seam']:.1f} times the usual step)")
            if not loop and m["end"] > .004:
                faults.append(f"{key}: does not end in silence ({m['end']:.4f})")
    t = lambda k, f: "\n".join(f(r) for r in rows if r["kind"] == k)
    size = sum(p.stat().st_size for p in files) / 1e6
    text = Path(__file__).with_name("README.in.md").read_text("utf-8")
    for k, v in dict(SIZE=f"{size:.1f}", COUNT=str(len(rows)),
                     MUSIC=t("music", lambda r: f"| {r['id']} | {r['seconds']:.2f} | {r['samples']} | {r['lufs']:.1f} | {r['peak']:.1f} | yes | {MUSIC[r['id']]} |"),
                     SFX=t("sfx", lambda r: f"| {r['id']} | {r['seconds']:.2f} | {r['burst']:.1f} | {r['peak']:.1f} | {'yes' if r['loop'] else ''} | {SFX[r['id']]['use']} |"),
                     SPEAKERS="\n".join([f"| {k} | {' '.join(c['voice'])} | {c['hz']} | {c['throat']:.2f} | {c['about']} |" for k, c in CAST.items()]
                                        + [f"| companion | {' '.join(COMPANION['voice'])} | | {COMPANION['throat']:.2f} | friendly; the chat's replies |"])).items():
        text = text.replace("{{" + k + "}}", v)
    (HOME / "README.md").write_text(text, "utf-8")
    print(f"{len(rows)} files, {size:.1f} MB", *(faults or ["no faults"]), sep="\n")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main(Path(sys.argv[1])))
