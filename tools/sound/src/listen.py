"""Lets a speech recogniser listen to the spoken lines. Usage: listen.py VOICES_FOLDER [LIST.tsv]

Prints what it heard and how many of the words were right, a line and then a speaker at a time. It is an old recogniser that
mishears people too: compare speakers and versions, and look at the lines that are far below the others.
"""
import re
import subprocess
import sys
from collections import defaultdict
from concurrent.futures import ThreadPoolExecutor
from difflib import SequenceMatcher
from pathlib import Path


def words(text):
    return re.findall(r"[a-z']+", re.sub(r"<\w+>|\{[^}]*\}", " ", text).lower().replace("missis", "mrs"))


def hear(path):
    raw = subprocess.run(["ffmpeg", "-v", "error", "-i", str(path), "-af", "highpass=80,volume=-3dB,adelay=400,apad=pad_dur=0.3", "-ac", "1", "-ar", "16000", "-f", "s16le", "-"], capture_output=True, check=True).stdout
    p = subprocess.run(["pocketsphinx_continuous", "-infile", "/dev/stdin", "-logfn", "/dev/null"], input=raw, capture_output=True, check=True)
    return " ".join(p.stdout.decode().split())


if __name__ == "__main__":
    src = Path(sys.argv[2]) if len(sys.argv) > 2 else Path(__file__).with_name("lines.tsv")
    rows = [r.split("\t") for r in src.read_text("utf-8").splitlines() if r.strip() and r[0] != "#"]
    files = [next(Path(sys.argv[1]).rglob(r[0] + ".*")) for r in rows]
    who = defaultdict(lambda: [0, 0])
    with ThreadPoolExecutor(6) as pool:
        for (key, name, text), heard in zip(rows, pool.map(hear, files)):
            a, b = words(text), words(heard)
            hit = sum(m.size for m in SequenceMatcher(None, a, b, False).get_matching_blocks())
            who[name][0] += hit
            who[name][1] += len(a)
            print(f"{key:18s} {name:12s} {hit:2d}/{len(a):2d}  {heard}")
    print(*(f"{k:12s} {100 * h // n} %" for k, (h, n) in who.items()), sep="\n")
