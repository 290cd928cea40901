"""Spoken lines. Usage: make_voices.py OUT_FOLDER [LIST.tsv]

LIST holds key, speaker and text, separated by tabs. Every line becomes OUT_FOLDER/key.ogg, or OUT_FOLDER/sound/key.mp3 for the companion.
The cast's lines are spoken sentence by sentence, and a text may hold stage directions:

    |            a beat of .24 s; || is two of them. A sentence broken by a beat keeps its voice up
    {+2 .9}      the rest of this sentence two semitones higher and at nine tenths of the pace
    <confetti>   a sound of SOUNDS
"""
import re
import subprocess
import sys
import tempfile
import zlib
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np
from scipy import signal
from scipy.ndimage import uniform_filter1d

import synth as sy
import vocoder
from synth import SR

SLT, RMS, AWB = ("festival", "cmu_us_slt_arctic_hts"), ("flite", "rms"), ("flite", "awb")

# hz: middle of the voice. swing: how far it moves (1 = as the synthesiser has it). throat: above 1 = smaller, brighter.
# breath, rough: air and hoarseness. stop: pause after a sentence. slur: steps of 5 ms over which the mouth is late.
# room: seconds, share. eq: as in synth.eq
CAST = dict(
    wren=dict(voice=SLT, hz=162, swing=1.15, throat=.96, pace=.95, stop=.42, breath=.22, room=(.25, .05),
              eq=[("low", 190, 3.5), ("bell", 3000, -1.5, 1), ("high", 7000, 1)], about="low and close, half a smile"),
    bea=dict(voice=SLT, hz=194, swing=1.5, throat=.90, pace=1.05, stop=.30, breath=.27, rough=.55, room=(.7, .11),
             eq=[("bell", 420, 2, 1), ("bell", 2400, 2, 1), ("high", 6500, -2)], about="hoarse and warm, in a ward"),
    pim=dict(voice=AWB, hz=232, swing=1.45, throat=1.1, pace=.92, stop=.44, breath=.10, tremor=.35, room=(.4, .08),
             eq=[("low", 250, -3), ("bell", 3600, 2, .8), ("high", 5500, 4)], about="crisp, musical, 73"),
    penny=dict(voice=RMS, hz=258, swing=1.4, throat=1.19, pace=.97, stop=.20, breath=.0, tuned=True, room=(.2, .04),
               eq=[("low", 420, -5), ("bell", 2800, 3, .8), ("high", 6000, 2)], about="a billing machine, far too bright: it speaks in tune"),
    dez=dict(voice=RMS, hz=140, swing=1.5, throat=1.08, pace=1.2, stop=.22, breath=.08, room=(.5, .08),
             eq=[("low", 150, -2), ("bell", 1700, 2, 1), ("high", 5000, 2)], about="young and fast"),
    razor=dict(voice=RMS, hz=98, swing=.8, throat=1.03, pace=.90, stop=.50, breath=.82, room=(.5, .07),
               eq=[("low", 200, 2), ("bell", 3000, 2, 1), ("high", 6000, 1)], about="old, exact, almost a whisper"),
    quill=dict(voice=RMS, hz=200, swing=.45, throat=1.15, pace=1.02, stop=.34, breath=.10, room=(.35, .07),
               eq=[("low", 220, -2), ("bell", 1100, 2, 1), ("high", 5000, 1)], about="flat, then suddenly kind"),
    swann=dict(voice=SLT, hz=110, swing=1.35, throat=.87, pace=.92, stop=.42, breath=.15, room=(.9, .10),
               eq=[("low", 170, 3), ("bell", 900, -2, 1), ("bell", 3200, 2, .8), ("high", 6000, 2)], about="velvet"),
    rico=dict(voice=SLT, hz=78, swing=.75, throat=.79, pace=.86, stop=.50, breath=.10, rough=.1, room=(1.1, .08),
              eq=[("bell", 120, 3, 1), ("bell", 2600, 3, .8), ("high", 4500, 3)], about="enormous and shy"),
    juno=dict(voice=SLT, hz=218, swing=1.75, throat=1.04, pace=1.18, stop=.20, breath=.12, rough=.2, room=(.5, .08),
              eq=[("low", 220, -2), ("bell", 2000, 2.5, 1), ("high", 6000, 2)], about="quick and bright, always counting down"),
    ottilie=dict(voice=SLT, hz=178, swing=1.0, throat=1.03, pace=.84, stop=.55, breath=.20, tremor=.15, room=(1.0, .10),
                 eq=[("low", 200, -2), ("bell", 3800, 2.5, .8), ("high", 7000, 3)], about="like a silver spoon, in a large room"),
    rivir=dict(voice=SLT, hz=262, swing=1.8, throat=1.08, pace=1.12, stop=.20, breath=.06, room=(.2, .05),
               eq=[("low", 320, -4), ("bell", 3000, 2, 1), ("high", 7000, 3)], about="delighted, out of a telephone on the dashboard"),
    holt=dict(voice=SLT, hz=148, swing=.7, throat=.92, pace=1.04, stop=.32, breath=.10, room=(.8, .10),
              eq=[("low", 180, -1), ("bell", 1500, 2, 1), ("high", 6000, 1)], about="level, by the book"),
    mo=dict(voice=RMS, hz=112, swing=1.2, throat=.95, pace=1.0, stop=.36, breath=.14, rough=.4, room=(.6, .10),
            eq=[("low", 160, 2), ("bell", 2200, 2, 1), ("high", 5500, 1)], about="used to shouting over pans"),
    tully=dict(voice=AWB, hz=124, swing=1.25, throat=1.0, pace=.86, stop=.48, breath=.24, tremor=.4, room=(.45, .09),
               eq=[("low", 200, -1), ("bell", 2800, 2, .8), ("high", 5500, 2)], about="unhurried, a keeper of 71"))
CAST |= {"dez eating": dict(CAST["dez"], slur=8, eq=[("bell", 450, 3, 1), ("bell", 2300, -3, .8), ("high", 3800, -4)], about="the same with his mouth full"),
         "wren's phone": dict(CAST["wren"], hz=206, swing=1.7, throat=.98, pace=1.0, stop=.26, breath=.12, room=(.9, .10),
                              about="somebody else writes as Wren: her voice, but too sweet")}
CAST |= dict(                                           # the side stories
    fenn=dict(CAST["holt"], hz=164, swing=1.1, pace=.92, stop=.45, breath=.18, tremor=.15, room=(.35, .07), about="dry, and fond of you"),
    north=dict(CAST["wren"], hz=184, swing=1.4, pace=1.0, room=(.2, .04),
               eq=[("low", 420, -9), ("bell", 1800, 5, .8), ("high", 3800, -9)], about="out of a field radio"),
    lint=dict(CAST["tully"], hz=112, swing=.6, pace=.95, breath=.14, tremor=.1, room=(.8, .10), about="reads out an inventory"),
    osric=dict(CAST["tully"], hz=92, swing=.8, throat=.94, pace=.90, breath=.08, tremor=0, room=(1.0, .10), about="never surprised"),
    delphine=dict(CAST["ottilie"], hz=156, swing=.7, throat=.96, pace=.88, breath=.3, tremor=0, about="low, by candlelight"),
    odo=dict(CAST["mo"], hz=122, swing=1.3, throat=1.0, pace=1.02, stop=.40, rough=.1, tremor=.2, about="punctual"),
    robin=dict(CAST["wren"], hz=150, swing=1.5, throat=.93, pace=1.05, stop=.32, breath=.26, about="awake at three"))
COMPANION = dict(voice=SLT, pitch=1.5, throat=1.03, eq=[("low", 180, -3), ("bell", 3000, 1.5, 1), ("high", 7000, 3)])
BEAT = .24


# ---------------------------------------------------------------- the cast

def speak(voice, text, pace, folder):
    """Raw speech from a synthesiser, and its sample rate."""
    wav = Path(folder) / "raw.wav"
    if voice[0] == "flite":
        subprocess.run(["flite", "-voice", voice[1], "--setf", f"duration_stretch={1 / pace:.3f}", "-t", text, "-o", str(wav)], check=True)
    else:
        say = text.replace("\\", "").replace('"', "'")
        (Path(folder) / "say.scm").write_text(f'''(voice_{voice[1]})
(set! hts_engine_params (cons '("-r" {pace:.3f}) hts_engine_params))
(utt.save.wave (utt.synth (Utterance Text "{say}")) "{wav}" 'riff)''')
        subprocess.run(["festival", "-b", str(Path(folder) / "say.scm")], check=True)
    rate = int(subprocess.run(["soxi", "-r", str(wav)], capture_output=True, check=True).stdout)
    raw = subprocess.run(["sox", str(wav), "-t", "f32", "-c", "1", "-"], capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<f4").astype(float), rate


def parts(text):
    """Cut a text into what is said in one breath: (words, how it ends, (pitch, pace)), sounds and pauses."""
    mood = (0., 1.)
    for bit in re.findall(r"<\w+>|\{[^}]*\}|\|+|[^<{|]+?(?:\.\.\.|[.!?:](?=\s|$))+|[^<{|]+", text):
        bit = bit.strip()
        if not bit:
            continue
        if bit[0] == "{":
            mood = tuple(float(v) for v in bit[1:-1].split())
        elif bit[0] in "<|":
            yield bit, bit[0], mood
        else:
            end = "..." if bit.endswith("...") else bit[-1] if bit[-1] in ".!?:" else ","
            yield bit.rstrip(".:,"), end, mood
            mood = mood if end == "," else (0., 1.)


def intone(v, s, words, end, mood):
    """The speaker's own melody on what the synthesiser suggests."""
    on = np.nonzero(v.f0)[0]
    if not len(on):
        return v
    g = sy.rng(zlib.crc32(words.encode()))
    st = 12 * np.log2(v.f0[on])
    live = s["swing"] * (1.2 if end == "!" else 1)
    st = 12 * np.log2(s["hz"]) + (st - np.median(st)) * live + mood[0] + g.uniform(-.4, .4) + (.8 if end == "!" else 0)
    left = (on[-1] - on) * vocoder.STEP                                 # seconds until the voice ends
    ask = end == "?" and not re.match(r"(who|what|where|why|how|when)\b", words, re.I)
    rise, time = (5.5, .30) if ask else (2.2, .25) if end in (",", "...") else (0, 1)
    st += rise * np.clip(1 - left / time, 0, 1) ** 1.4
    st += s.get("tremor", 0) * np.sin(2 * np.pi * 5.4 * on * vocoder.STEP + g.uniform(0, 6))
    if s.get("tuned"):                                                  # to the next note of a scale, with a short slide
        scale = np.array([n + o for o in range(0, 144, 12) for n in (0, 2, 4, 7, 9)]) + 12 * np.log2(sy.hz("A2")) % 12
        if words == "It's Penny!":
            st = np.select([on < on[0] + .2 * np.ptp(on), on < on[0] + .62 * np.ptp(on)], [0., 7.], 4.) + 12 * np.log2(sy.hz("A3"))
        st = scale[np.abs(st[:, None] - scale[None]).argmin(1)]
        st = uniform_filter1d(st, 7, mode="nearest")
    v.f0[on] = 2 ** (st / 12)
    return v


def perform(s, text):
    """A line as the speaker says it, dry."""
    out, gap = [np.zeros(int(.05 * SR))], 0.
    with tempfile.TemporaryDirectory() as d:
        for words, end, mood in parts(text):
            if end == "|":
                gap += BEAT * len(words)
            elif end == "<":
                out += [np.zeros(int(gap * SR)), SOUNDS[words[1:-1]]()]
                gap = .12
            else:
                x, rate = speak(s["voice"], words + ("" if words[-1] in "!?" else "," if end == "," else "."), s["pace"] * mood[1], d)
                x = x / np.abs(x).max()
                on = np.nonzero(uniform_filter1d(np.abs(x), rate // 100) > .008)[0]
                x = x[max(0, on[0] - rate // 50):on[-1] + rate // 25]
                v = intone(vocoder.analyse(x, rate), s, words, end, mood)
                if s.get("slur"):
                    v.env = np.exp(uniform_filter1d(np.log(v.env), s["slur"], axis=0, mode="nearest"))
                y = v.render(SR, s["throat"], s["breath"], s.get("rough", 0), zlib.crc32(words.encode()))
                y = y / np.sqrt((y ** 2)[np.abs(y) > .05 * np.abs(y).max()].mean()) * .1
                out += [np.zeros(int(gap * SR)), sy.fade(y, .005, .02)]
                gap = {",": 0., ":": .5 * s["stop"], "...": 1.3 * s["stop"]}.get(end, s["stop"])
    return np.concatenate(out)


# ---------------------------------------------------------------- sounds between the words

def confetti():
    """A small popper, three notes, paper coming down."""
    g, n = sy.rng(8), int(.85 * SR)
    t, x = np.arange(n) / SR, np.zeros(n)
    x += .5 * sy.bp(g.standard_normal(n), 500, 5000) * np.exp(-t / .018) + .35 * np.sin(2 * np.pi * 170 * t * np.exp(-t * 6)) * np.exp(-t / .03)
    for i, note in enumerate(("C6", "E6", "G6")):
        k = int((.06 + .07 * i) * SR)
        x[k:] += .07 * np.sin(2 * np.pi * sy.hz(note) * t[:n - k]) * np.exp(-t[:n - k] / .14)
    for _ in range(46):
        k, f = int(min(g.gamma(2., .13), .7) * SR), g.uniform(3500, 8500)
        m = min(n - k, int(.02 * SR))
        x[k:k + m] += g.uniform(.01, .05) * np.sin(2 * np.pi * f * t[:m]) * np.exp(-t[:m] / .004)
    return sy.fade(x * .75, .001, .08)


def amount():
    """A number that only the machine can read."""
    g, out = sy.rng(21), []
    for k in g.permutation([0, 4, 7, 12, 16, 19, 24, 12, 7]):
        t = np.arange(int(.042 * SR)) / SR
        out.append(sy.fade(.10 * np.sign(np.sin(2 * np.pi * sy.hz("C5") * 2 ** (k / 12) * t)), .002, .006))
    return sy.lp(np.concatenate(out), 4500)


def slurp():
    """A noodle on its way."""
    g, n = sy.rng(5), int(.46 * SR)
    t = np.arange(n) / SR
    flutter = .55 + .45 * np.abs(np.sin(2 * np.pi * np.cumsum(17 + 22 * t / t[-1]) / SR))
    x, w = np.zeros(n), g.standard_normal(n)
    for lo, hi, a, b in ((500, 1100, 0, .5), (900, 1900, .25, .8), (1700, 3600, .5, 1.)):
        x += sy.bp(w, lo, hi, 2) * np.clip(1 - np.abs(t / t[-1] - (a + b) / 2) / .36, 0, 1)
    return sy.fade(x * flutter * .16, .03, .015)


SOUNDS = dict(confetti=confetti, amount=amount, slurp=slurp)


# ---------------------------------------------------------------- the companion

def throat(x, k):
    """Move the resonances by the factor k and leave the pitch alone."""
    n, hop = 1536, 384
    w = np.hanning(n + 1)[:-1]
    x = np.pad(x, (n, n))
    out, f = np.zeros(len(x)), np.arange(n // 2 + 1)
    for i in range(0, len(x) - n, hop):
        s = np.fft.rfft(x[i:i + n] * w)
        c = np.fft.irfft(np.log(np.abs(s) + 1e-7))
        c[70:-69] = 0                                   # keep the envelope, drop the pitch
        e = np.fft.rfft(c).real
        g = np.clip(np.interp(f / k, f, e) - e, -3, 2.3)
        out[i:i + n] += np.fft.irfft(s * np.exp(g)) * w
    return out[n:-n] / 1.5


def air(x, top):
    """Breath above the synthesiser's range, following the level of the hissing sounds below it."""
    hiss = sy.bp(x, top * .55, top * .92, 2)
    e = sy.lp(np.abs(hiss), 60)
    return sy.bp(sy.rng(4).standard_normal(len(x)), top * .9, min(top * 1.6, 15000), 2) * np.maximum(e, 0) * 1.1


def answer(s, text):
    with tempfile.TemporaryDirectory() as d:
        _, rate = speak(s["voice"], text, 1., d)
        p = subprocess.run(["sox", f"{d}/raw.wav", "-t", "f32", "-c", "1", "-", "pitch", str(100 * s["pitch"]), "rate", "-v", str(SR)], capture_output=True, check=True)
    x = throat(np.frombuffer(p.stdout, "<f4").astype(float), s["throat"] / 2 ** (s["pitch"] / 12))
    x = x / np.abs(x).max()
    return x + air(x, rate / 2)


# ---------------------------------------------------------------- to the file

def line(key, who, text, out):
    chat = who == "companion"
    s = COMPANION if chat else CAST[who]
    x = answer(s, text) if chat else perform(s, text)
    x = sy.eq(sy.hp(x, 70), *s["eq"])
    if s.get("tuned"):                                  # a small loudspeaker, and the machine a little beside itself
        x = sy.lp(sy.hp(x + .25 * np.roll(x, int(.009 * SR)), 260), 7500)
    on = np.nonzero(sy.lp(np.abs(x), 40) > .012 * np.abs(x).max())[0]
    x = x[max(0, on[0] - int(.04 * SR)):on[-1] + int(.10 * SR)]
    size, share = s.get("room", (.32, .10))
    x = np.pad(x, (0, int(max(.12, .45 * size) * SR) if not chat else int(.12 * SR)))
    x = x + share * sy.lp(signal.fftconvolve(x, sy.room(size, .6, .004)[0])[:len(x)], 5000)
    x = x * 10 ** ((-20 - sy.lufs(x)) / 20)
    x = sy.compress(np.atleast_2d(x), -24, 2.2, .006, .12)
    for _ in range(2):                                  # the game doubles the level of the companion's replies
        x = sy.limit(x * 10 ** (((-22.5 if chat else -17.) - sy.lufs(x)) / 20), 10 ** ((-8. if chat else -2.) / 20))
    x = sy.fade(x, .01, .06)
    path = Path(out) / (f"sound/{key}.mp3" if chat else f"{key}.ogg")
    path.parent.mkdir(parents=True, exist_ok=True)
    sy.encode(x, path, ["-c:a", "libmp3lame", "-b:a", "64k", "-write_xing", "0", "-id3v2_version", "0"] if chat else ["-c:a", "libvorbis", "-q:a", "0.5"])
    return f"{key:18s} {who:12s} {x.shape[1] / SR:5.2f} s  {sy.lufs(x):6.1f} LUFS  peak {20 * np.log10(np.abs(x).max()):5.1f}"


if __name__ == "__main__":
    src = Path(sys.argv[2]) if len(sys.argv) > 2 else Path(__file__).with_name("lines.tsv")
    rows = [r.split("\t") for r in src.read_text("utf-8").splitlines() if r.strip() and r[0] != "#"]
    with ThreadPoolExecutor(6) as pool:
        print(*pool.map(lambda r: line(*r[:3], sys.argv[1]), rows), sep="\n")
