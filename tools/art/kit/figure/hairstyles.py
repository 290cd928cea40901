"""Hairstyles. Each combs a Hair; hair.py explains the numbers."""
import numpy as np

from kit.figure.detail import fine
from kit.space import V, smoothstep

# Edges of the hair: degrees around the head -> degrees down from the crown.
BARBERED = {0: 54, 30: 55, 50: 62, 60: 80, 70: 103, 80: 104, 90: 90, 100: 94, 120: 126, 150: 138, 180: 140}
HIGH = {**BARBERED, 0: 47, 30: 42, 50: 52}
TIED_BACK = {0: 52, 20: 56, 40: 66, 60: 82, 76: 98, 90: 92, 102: 98, 120: 126, 180: 138}
WOOLLY = {0: 58, 40: 62, 60: 80, 80: 94, 100: 104, 125: 128, 180: 138}


def even(thickness):
    return lambda around, down: thickness + 0 * down


def tapered(top, sides):
    return lambda around, down: sides + (top - sides) * smoothstep(85, 35, down)


def buzz(hair):
    hair.cap(BARBERED, even(0.004), shaved_below=70)


def short(hair):
    hair.cap(BARBERED, tapered(0.019, 0.008))
    for around in fine((-42, -16, 10, 36), (-25, 20)):
        hair.lock([(around * 1.6, 12, 0.012), (around, 36, 0.019), (around - 10, 62, 0.007)], 0.026, shade=1.15)


def fade(hair):
    """A barber's work: sharp at the edge, shaved at the sides, dense on top."""
    hair.cap({**BARBERED, 0: 56, 30: 58, 50: 64}, tapered(0.026, 0.003), shaved_below=80)
    hair.curls({0: 52, 60: 58, 180: 60}, 130, 0.025, tapered(0.018, 0.002), stretch=0.5)


def twists(hair):
    hair.cap(BARBERED, tapered(0.016, 0.005), shaved_below=92)
    hair.curls({0: 62, 60: 72, 100: 78, 180: 92}, 135, 0.0205, tapered(0.012, 0.002), stretch=1.3)


def quiff(hair):
    hair.cap(BARBERED, tapered(0.017, 0.007))
    hair.lock([(44, 58, 0.000), (14, 48, 0.026), (-28, 50, 0.029), (-62, 66, 0.010)], 0.027, 0.018, 1.25)
    hair.lock([(52, 48, 0.006), (18, 30, 0.028), (-44, 35, 0.029), (-80, 62, 0.010)], 0.029, 0.016, 1.1)
    hair.lock([(72, 42, 0.008), (70, 13, 0.023), (-84, 23, 0.023), (-104, 58, 0.010)], 0.030, 0.014, 1.2)
    hair.lock([(106, 42, 0.008), (150, 24, 0.018), (-138, 35, 0.017), (-128, 66, 0.008)], 0.030, 0.012)
    hair.lock([(50, 50, 0.004), (72, 62, 0.012), (104, 78, 0.007)], 0.020, shade=1.1)


def messy(hair):
    """Uncut and slept on: broad locks that do not agree."""
    hair.cap(BARBERED, tapered(0.018, 0.011))
    hair.lock([(60, 10, 0.012), (14, 34, 0.029), (-4, 54, 0.022), (-16, 68, 0.008)], 0.029, shade=1.25)
    hair.lock([(0, 6, 0.012), (-30, 34, 0.027), (-42, 55, 0.020), (-58, 70, 0.018)], 0.029, shade=1.1)
    hair.lock([(100, 16, 0.012), (48, 36, 0.027), (36, 55, 0.019), (27, 68, 0.008)], 0.026, shade=1.1)
    hair.lock([(130, 24, 0.012), (82, 48, 0.024), (70, 70, 0.019), (74, 84, 0.026)], 0.027, shade=1.2)
    hair.lock([(-130, 14, 0.012), (-84, 44, 0.024), (-78, 68, 0.019), (-88, 82, 0.028)], 0.028, shade=1.2)
    hair.lock([(170, 34, 0.008), (150, 16, 0.036), (70, 14, 0.058)], 0.016, 0.011, 1.2)
    for around in fine((-135, 176, 130), ()):
        hair.lock([(around, 26, 0.012), (around, 64, 0.021), (around + 8, 98, 0.017), (around + 16, 116, 0.026)], 0.034, 0.013, 1.1)


def slick(hair):
    """Combed back from a high forehead."""
    hair.cap(HIGH, tapered(0.017, 0.009))
    hair.lock([(36, 47, 0.000), (4, 40, 0.019), (-50, 36, 0.019), (-112, 58, 0.006)], 0.028, 0.013, 1.04)
    hair.lock([(48, 36, 0.006), (20, 16, 0.019), (-120, 20, 0.017), (-152, 60, 0.005)], 0.034, 0.011)
    for sign in (1, -1):
        hair.lock([(sign * 54, 62, 0.000), (sign * 80, 60, 0.009), (sign * 116, 68, 0.009), (sign * 146, 92, 0.003)], 0.028, 0.008)


def side_part(hair):
    hair.cap(BARBERED, tapered(0.015, 0.009))
    hair.lock([(34, 44, 0.006), (2, 47, 0.020), (-36, 59, 0.017), (-68, 82, 0.007)], 0.027, 0.014, 1.15)
    hair.lock([(50, 28, 0.008), (-14, 25, 0.021), (-62, 48, 0.018), (-86, 80, 0.008)], 0.030, 0.013)
    hair.lock([(110, 26, 0.008), (-150, 12, 0.018), (-112, 44, 0.016), (-112, 80, 0.008)], 0.032, 0.012, 1.1)
    hair.lock([(34, 42, 0.006), (56, 58, 0.016), (76, 86, 0.007)], 0.024, 0.012, 1.1)


def receding(hair):
    edge = {0: 50, 60: 84, 70: 104, 80: 104, 90: 92, 100: 96, 120: 126, 180: 140}
    start = {0: 50, 60: 84, 70: 74, 100: 66, 180: 74}
    hair.cap(edge, lambda around, down: 0.022 * smoothstep(55, 82, np.abs(around)) - 0.008 + 0 * down, start=start)


def mohawk(hair):
    hair.cap(BARBERED, even(0.003), shaved_below=10)
    for down in (-52, -30, -6, 20, 46, 72):
        hair.lock([(180, down + 16, -0.004), (180, down, 0.030), (180, down - 20, 0.062)], 0.024, 0.021, 1.1)


def curls(hair):
    hair.cap(WOOLLY, even(0.014))
    hair.curls({**WOOLLY, 0: 62, 40: 68, 60: 88, 80: 100}, 76, 0.033, even(0.006))


def mop(hair):
    hair.cap(WOOLLY, even(0.018))
    hair.curls({**WOOLLY, 0: 62, 40: 68, 60: 84}, 76, 0.034, tapered(0.018, 0.006))


def afro(hair):
    hair.cap(WOOLLY, even(0.038))
    hair.curls(WOOLLY, 76, 0.042, even(0.024), stretch=0.8)


def _loose(hair, length, flick=0.0, fringe=52):
    """Hair that falls over the ears, down to `length` degrees; a flick turns its ends outwards."""
    hair.hangs = True

    def lift(around, down):
        ends = smoothstep(length - 38, length, down)
        return 0.013 + 0.010 * smoothstep(50, 115, down) + (flick - 0.020) * ends

    hair.cap({0: fringe, 30: fringe + 4, 50: 72, 60: 96, 70: length - 14, 90: length, 180: length}, lift)
    for around in fine((-158, -116, 116, 158), ()):
        downs = (36, 80, (80 + length) / 2, length + 1)
        hair.lock([(around, down, lift(around, down) - 0.002) for down in downs], 0.040, 0.010, 1.15)
    for sign in (1, -1):
        frame = [(sign * 52, 48, 0.008), (sign * 67, 86, 0.014), (sign * 70, (86 + length) / 2, 0.013), (sign * 66, length, flick - 0.014)]
        hair.lock(frame, 0.025, 0.015, 1.1)


def _swept_fringe(hair):
    hair.lock([(30, 34, 0.010), (4, 51, 0.017), (-36, 65, 0.015), (-68, 98, 0.012)], 0.029, 0.013, 1.35)
    hair.lock([(36, 22, 0.010), (-22, 32, 0.019), (-60, 58, 0.019), (-82, 100, 0.018)], 0.030, 0.012, 1.15)
    hair.lock([(26, 34, 0.010), (44, 56, 0.017), (66, 94, 0.014)], 0.023, 0.012, 1.3)


def bob(hair):
    _loose(hair, 146)
    _swept_fringe(hair)


def shoulder(hair):
    _loose(hair, 162, flick=0.030)
    _swept_fringe(hair)


def long(hair):
    _loose(hair, 200, flick=0.012)
    _swept_fringe(hair)


def bangs(hair):
    _loose(hair, 152, flick=0.020, fringe=65)
    for around in fine((-44, -22, 0, 22, 44), (-30, 0, 30)):
        hair.lock([(around, 12, 0.008), (around, 42, 0.012), (around, 69, 0.008)], fine(0.027, 0.036), 0.010, 1.05)


def pixie(hair):
    hair.cap(TIED_BACK, tapered(0.016, 0.012))
    _swept_fringe(hair)


def _tied(hair):
    hair.cap(TIED_BACK, tapered(0.012, 0.009))
    for sign in (1, -1):
        hair.lock([(-sign * 4, 44, 0.004), (sign * 32, 55, 0.013), (sign * 66, 76, 0.012), (sign * 108, 90, 0.006)], 0.025, 0.013, 1.15)


def bun(hair):
    _tied(hair)
    hair.ball((0, 0.305, -0.062), (0.052, 0.046, 0.050))


def buns(hair):
    _tied(hair)
    for around, down in ((0, 14), (78, 50), (-78, 50), (140, 70), (-140, 70)):
        hair.curl(hair.spot(around, down, 0.019), 0.036, 1.2)


def knot(hair):
    """Low in the nape; it fits under a cap."""
    _tied(hair)
    hair.ball((0, 0.100, -0.122), (0.044, 0.038, 0.036))


def pony(hair):
    _tied(hair)
    hair.strand([(0, 0.215, -0.10), (0, 0.225, -0.160), (0.008, 0.13, -0.185), (0.02, -0.03, -0.150)], 0.038, 0.032, 1.15)


def puff(hair):
    """Curls, piled up high."""
    hair.cap(TIED_BACK, tapered(0.013, 0.009))
    middle = V(0, 0.312, -0.052)
    hair.ball(middle, (0.056, 0.048, 0.054))
    for i in range(fine(17, 6)):
        height = 1 - 1.35 * (i + 0.5) / fine(17, 6)
        ring = np.sqrt(1 - height**2)
        hair.curl(middle + V(ring * np.cos(i * 2.4), height * 0.85, ring * np.sin(i * 2.4)) * 0.049, 0.027, 1.0 + 0.15 * (i % 3))
    for sign in fine((1, -1), ()):
        hair.lock([(sign * 58, 72, 0.004), (sign * 68, 96, 0.012), (sign * 66, 120, 0.016)], 0.008, 0.007)
