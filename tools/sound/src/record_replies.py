"""Records the companion's replies that have no voice yet, and deletes the voices of replies that are gone.
Usage: record_replies.py CONTENT_FOLDER REPLIES.json

It reads the book that the content build has made, so the names are the build's own. There are thousands, so they are stored small.
"""
import json
import re
import subprocess
import sys
import tempfile
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import make_voices
from record import spoken

SMALL = ["-ar", "16000", "-c:a", "libmp3lame", "-abr", "1", "-b:a", "18k", "-write_xing", "0", "-id3v2_version", "0"]
BRISK = ["-af", "atempo=1.12"]
SAID_AS = [
    (r"\{name\}", "partner"),
    (r"\{choice\}", "the second one"),
    (r"\{word\}", "that word"),
    (r"\bRivir\b", "Rivveer"),
    (r"\bOttilie\b", "Ottilee"),
    (r"\bBea\b", "Bee"),
    (r"\bWren\b", "Ren"),
]


def words_of(reply):
    """None for what can't be recorded in advance or in English, and for a silence."""
    text = reply["Text"]
    for pattern, words in SAID_AS:
        text = re.sub(pattern, words, text)
    foreign = any(re.fullmatch("#([a-z]{2}|fil)", tag) for tag in reply["Tags"])
    return None if "{" in text or foreign or not re.search("[a-z]", text, re.I) else spoken(text).replace("|", "")


def with_next(replies):
    """And those that go on with them."""
    for reply in replies:
        yield reply
        yield from with_next(reply["Next"])


def record(path, words):
    with tempfile.TemporaryDirectory() as folder:
        make_voices.line("reply", "companion", words, folder)
        encode = ["ffmpeg", "-v", "error", "-y", "-i", f"{folder}/sound/reply.mp3", "-map_metadata", "-1", "-fflags", "+bitexact"]
        subprocess.run([*encode, *BRISK, *SMALL, str(path)], check=True)


if __name__ == "__main__":
    voices = Path(sys.argv[1]) / "server" / "aumi" / "voices"
    voices.mkdir(parents=True, exist_ok=True)
    replies = [reply for topic in json.loads(Path(sys.argv[2]).read_text("utf-8"))["Topics"] for reply in with_next(topic["Replies"])]
    wanted = {voices / f"{reply['Id']}.mp3": words for reply in replies if (words := words_of(reply))}
    for stale in set(voices.glob("*.mp3")) - wanted.keys():
        stale.unlink()
    missing = {path: words for path, words in wanted.items() if not path.exists()}
    with ProcessPoolExecutor() as pool:
        list(pool.map(record, missing.keys(), missing.values()))
    print(f"{len(missing)} replies recorded.")
