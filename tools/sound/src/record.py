"""Records the [voice] lines of staged days that have no recording yet. Usage: record.py CONTENT_FOLDER DAY_FILES_FOLDER

It reads the day files that the content build has made, so the keys are the build's own. A line that lines.tsv has is said as it is
written there; any other as the screenplay has it. Delete a recording to have it made again.
"""
import json
import re
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import make_voices

# A recording can't know the names that the player gave, and the synthesisers spell what is in capitals.
SAID_AS = [
    (r",? <PLAYER>|<PLAYER>[,.!]? ?", ""),
    (r"<BABY>", "the baby"),
    (r"<DOGNAME>", "the dog"),
    (r"\$?<LAST_BILL>", "<amount>"),
    (r"\*confetti\*", "<confetti>"),
    (r'</?[bi]>|["*]', ""),
    (r"Mrs\.", "Missis"),
    (r"Mr\.", "Mister"),
    (r"Dr\.", "Doctor"),
    (r"\b2B\b", "two B"),
    (r"(^|(?<= ))(\d+)\. ", r"\2: "),
    (r"(^|(?<= ))\.\.\.", "| "),
    (r"\b[A-Z]{2,}\b", lambda word: word.group().lower()),
]


def spoken(text):
    for pattern, words in SAID_AS:
        text = re.sub(pattern, words, text)
    return text


def is_staged(content, day_file):
    story, title = day_file.parent.name, day_file.stem
    screenplay = content / "story" / story / f"{title.lower()}.chat"
    return (content / "days" / story / f"{title}.xml").exists() or "@place" in screenplay.read_text("utf-8")


def voice_lines(day_file):
    """Key, speaker and text of each."""
    for conversation in json.loads(day_file.read_text("utf-8"))["conversations"]:
        for entry in conversation["dialogueEntries"]:
            for field in entry["customFields"]:
                if field["title"] == "VOKey":
                    yield "vo" + field["value"][2:], entry["actorName"].split()[-1].lower(), spoken(entry["dialogueText"])


if __name__ == "__main__":
    content, day_files = Path(sys.argv[1]), Path(sys.argv[2])
    rows = (row.split("\t") for row in Path(__file__).with_name("lines.tsv").read_text("utf-8").splitlines())
    by_hand = {row[0]: row[:3] for row in rows}
    staged = [day for day in sorted(day_files.glob("*/*.json")) if is_staged(content, day)]
    missing = [by_hand.get(line[0], line) for day in staged for line in voice_lines(day) if not (content / f"{line[0]}.ogg").exists()]
    if mute := {speaker for _, speaker, _ in missing} - make_voices.CAST.keys():
        sys.exit(f"make_voices.py has no voice for {', '.join(sorted(mute))}; add one to its CAST.")
    with ThreadPoolExecutor(2) as pool:
        print(*pool.map(lambda line: make_voices.line(*line, content), missing), sep="\n")
