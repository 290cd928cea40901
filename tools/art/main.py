"""What the script `build` runs inside Blender: main.py -- build SHARE SHARES [WORD...], or main.py -- list [WORD...]"""
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))

from kit.catalogue import CLIPS
from kit.glb import read
from targets import CONTENT, all_targets, chosen


def build(share, shares, *words):
    targets = all_targets()
    for target in chosen(targets, words)[int(share) :: int(shares)]:
        path = CONTENT / f"{target}.glb"
        path.parent.mkdir(parents=True, exist_ok=True)
        targets[target](path)
        print(">", describe(target), flush=True)


def show(*words):
    for target in chosen(all_targets(), words):
        print(">", describe(target))
    if "clips" in words:
        for clip in CLIPS.values():
            print(">", describe_clip(clip))


def describe(target):
    file, _ = read(CONTENT / f"{target}.glb")
    corners = sum(file["accessors"][part["indices"]]["count"] for mesh in file.get("meshes", []) for part in mesh["primitives"])
    marks = [node["name"] for node in file["nodes"][1:] if not node["name"].endswith(("_mesh", "Contact"))]
    is_scenery = target.startswith(("props/", "places/"))
    return f"{target:32} {corners // 3:6} triangles  {' '.join(marks) if is_scenery else ''}"


def describe_clip(clip):
    facts = [f"{clip.dur:g} s", clip.loop and "loops", clip.speed and f"{clip.speed:g} m/s", clip.note]
    facts += [f"{handler} at {time:g}" for time, handler in clip.events]
    return f"{clip.name:32} {', '.join(fact for fact in facts if fact)}"


command, *arguments = sys.argv[sys.argv.index("--") + 1 :]
dict(build=build, list=show)[command](*arguments)
