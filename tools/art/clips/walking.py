"""Standing, walking and running."""
import numpy as np

from kit.catalogue import CLIPS
from kit.motion.clip import clip
from kit.motion.pose import SIDES, Pose, arm
from kit.motion.stances import hold_box, stand, step, walk
from kit.space import V


@clip("root|M_Idle standing", 4.8, True)
def idle_standing(t):
    return stand(t)


@clip("root|M_Walk normal", 1.0, True, speed=1.0, note="feet match 1 m/s")
def walk_normal(t):
    return walk(t)


@clip("root|M_Run", 0.62, True, speed=6.0, lag=0.03, note="feet match 6 m/s")
def run(t):
    pose = Pose()
    cyc = 0.62
    ph = t / cyc
    for s, o in (("Left", 0.0), ("Right", 0.5)):
        step(pose, s, ph + o, 6.0, cyc, 0.225, 4, 48, 0.30, 0.62, 0.055)
    c2 = np.cos(4 * np.pi * (ph - 0.11))
    s1, c1 = np.sin(2 * np.pi * (ph + 0.06)), np.cos(2 * np.pi * (ph - 0.02))
    pose.hips = V(0.010 * s1, 0.885 - 0.034 * c2, 0.03)
    pose.pelvis = V(12, -11 * c1, -3 * s1)
    pose.spine = V(5, 9 * c1, 2 * s1)
    pose.chest = V(3, 13 * c1, 1 * s1)
    pose.neck = V(-8, -5 * c1, 0)
    pose.head = V(-9 + 2 * c2, -6 * c1, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        sw = -x * np.cos(2 * np.pi * (ph - 0.05))
        pose.hand[s] = (V(x * (0.215 - 0.075 * max(sw, 0)), 1.065 + 0.115 * sw + 0.03 * abs(sw), 0.085 + 0.235 * sw), "chest")
        pose.pole[s] = V(x * 0.45, -0.25, -1)
        pose.curl[s], pose.thumb[s] = 0.62, 0.5
        pose.shoulder[s] = V(0, 10 * sw, 3)
    return pose


@clip("M_Pockets", 4.8, True, note="both hands in the trouser pockets, shoulders up")
def pockets(t):
    pose = stand(t, 4.8, 0.5)
    for s, _x in SIDES:
        arm(pose, s, (0.165, 0.95, 0.06), (1, 0, -0.8), (-0.55, -0.8, -0.2), (-0.3, 0, -1), 0.1)
        pose.shoulder[s] = V(0, 0, 8)
    return pose


@clip("M_Getaway", 0.62, True, speed=6.0, note="runs with something on PropBox")
def getaway(t):
    pose = CLIPS["root|M_Run"].fn(t)
    pose.spine, pose.chest = pose.spine * V(0.2, 0.3, 1), pose.chest * V(0, 0.2, 1) + V(-6, 0, 0)
    hold_box(pose)
    return pose
