"""On the bicycle and the scooter."""
import numpy as np

from kit.motion.clip import clip
from kit.motion.curves import keyed, sine, smooth
from kit.motion.fighting import fallen
from kit.motion.mounts import BAR, CRANK, SADDLE, SC_BAR, SC_FOOT, SC_SEAT
from kit.motion.pose import Pose, blend
from kit.motion.stances import breathe, sit, stand
from kit.motion.turns import euler
from kit.space import V


def on_bike(ph, lean=0.0, hips=None):
    """ph: crank turn (0..1) or None when the left foot stands on the ground."""
    pose = Pose()
    pose.hips = SADDLE + V(0, 0.095, 0.03) if hips is None else hips
    pose.pelvis = V(20, 0, 0)
    pose.spine, pose.chest = V(13, 0, 0), V(5, 0, 0)
    pose.neck, pose.head = V(-14, 0, 0), V(-20, 0, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.hand[s] = (BAR * V(x, 1, 1) + V(0, 0.048, -0.078), "root")
        pose.pole[s] = V(x * 0.8, -0.7, -0.5)
        pose.grip[s] = (V(-x * 0.15, -0.40, 0.9), V(0, -1, -0.35))
        pose.curl[s], pose.thumb[s] = 0.72, 0.5
        a = 2 * np.pi * ((ph or 0) + (0 if x > 0 else 0.5))
        ped = CRANK + V(x * 0.115, 0.165 * np.cos(a), 0.165 * np.sin(a))
        tip = 10 + 12 * np.sin(a + 0.4)
        R = euler(tip, 0, 0)
        pose.foot[s] = ped + V(0, 0.012, 0) - R @ V(0, -0.085, 0.095)
        pose.foot_turn[s] = V(tip, 0, 0)
        pose.knee[s] = V(x * 0.10, 0.3, 1)
    return pose


def pedal(t, cyc, dur, push=1.0):
    pose = on_bike(t / cyc)
    a = 2 * np.pi * t / cyc
    pose.hips = pose.hips + V(0.010 * np.sin(a) * push, 0.004 * np.cos(2 * a), 0)
    pose.pelvis = pose.pelvis + V(0, 0, -2.2 * np.sin(a) * push)
    pose.spine, pose.chest = pose.spine + V(0, 2 * np.sin(a), 1.6 * np.sin(a) * push), pose.chest + V(
        1.2 * np.cos(2 * a), 0, 1.0 * np.sin(a)
    )
    pose.head = pose.head + V(-1.2 * np.cos(2 * a), 0, -0.8 * np.sin(a))
    return pose


@clip("Bicycle_Slow", 1.4, True, lag=0, note="one crank turn per clip")
def bicycle_slow(t):
    return pedal(t, 1.4, 1.4)


@clip("Ride", 0.8, True, lag=0, note="one crank turn per clip, brisk")
def ride(t):
    pose = pedal(t, 0.8, 0.8, 1.3)
    pose.spine = pose.spine + V(6, 0, 0)
    return pose


def bike_stop(t, a=1.0):
    """Standing astride in front of the saddle, left foot down, right foot on its pedal."""
    pose = on_bike(0.02)
    pose.hips = V(0.045, 0.888, 0.045)
    pose.pelvis = V(10, 3, -5)
    pose.spine, pose.chest = V(10, -2, 3), V(4, -1, 2)
    pose.neck, pose.head = V(-8, 0, 0), V(-11, 6 * sine(t, 3.6) * a, 1.5)
    pose.foot["Left"], pose.foot_turn["Left"], pose.knee["Left"] = V(0.215, 0.085, 0.030), V(0, 10, 0), V(0.30, 0.1, 1)
    return breathe(pose, t, 1.8, a)


@clip("Bicycle_Standing", 3.6, True, note="left foot on the ground")
def bicycle_standing(t):
    return bike_stop(t)


@clip("Stop", 3.6, True, note="same pose as Bicycle_Standing, for the rides' trigger")
def stop(t):
    return bike_stop(t, 0.7)


@clip("Mount", 1.6, False, lag=0.02, note="from standing at the bike's left to the saddle")
def mount(t):
    a = stand(0, 4.8, 0.5, False)
    a.hips = V(0.50, 0.915, -0.06)
    a.foot["Left"], a.foot["Right"] = V(0.58, 0.085, -0.05), V(0.40, 0.085, -0.02)
    for s, x in (("Left", 1), ("Right", -1)):
        a.hand[s] = (BAR * V(x, 1, 1) + V(0, 0.048, -0.078), "root")
        a.pole[s], a.grip[s] = V(x * 0.8, -0.7, -0.5), (V(-x * 0.15, -0.40, 0.9), V(0, -1, -0.35))
        a.curl[s], a.thumb[s] = 0.72, 0.5
    a.pelvis, a.spine, a.chest, a.head = V(14, -14, 0), V(14, -4, 0), V(10, -2, 0), V(-14, 10, 0)
    b = bike_stop(0, 0)
    k = smooth(0.30, 1.10, t)
    pose = blend(a, b, k)
    w = np.sin(np.pi * smooth(0.22, 1.05, t))
    pose.foot["Right"] = pose.foot["Right"] + V(0.06, 0.78, -0.46) * w  # swings over the back wheel
    pose.foot_turn["Right"] = pose.foot_turn["Right"] + V(40 * w, 0, 0)
    pose.knee["Right"] = pose.knee["Right"] + V(-0.9 * w, 0.6 * w, 0)
    pose.hips = pose.hips + V(0.03 * w, 0.055 * w, 0)
    pose.spine = pose.spine + V(12 * w, 0, 0)
    pose.foot["Left"] = pose.foot["Left"] + V(0, 0.05 * np.sin(np.pi * smooth(1.0, 1.4, t)), 0)
    return pose


@clip("Fall", 1.5, False, lag=0.02, note="thrown from the bike, ends on the ground in front of it")
def fall(t):
    a = pedal(0, 0.8, 0.8)
    b = fallen(0, -0.25, 1.05)
    b.hips = V(-0.25, 0.125, 1.15)
    b.pelvis = V(-90, 0, 0)
    k = keyed(t, [(0, 0), (0.12, 0.08), (0.62, 0.9), (0.75, 1)])
    pose = blend(a, b, k)
    arc = np.sin(np.pi * np.clip(t / 0.70, 0, 1))
    pose.pelvis = V(20 * (1 - k) - 90 * k + 0, 0, 0) + V(70 * arc * (1 - k), 30 * arc, 0)
    pose.hips = pose.hips + V(0, 0.30 * arc, 0)
    bo = keyed(t, [(0.74, 0), (0.84, 0.05), (0.95, 0), (1.0, 0.012), (1.07, 0)])
    pose.hips = pose.hips + V(0, bo, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(pose.foot[s][0] + x * 0.10 * arc, max(0.085, pose.foot[s][1] + 0.42 * arc), pose.foot[s][2])
        h = pose.hand[s][0]
        pose.hand[s] = (V(h[0] + x * 0.12 * arc, max(0.04, h[1] + 0.35 * arc), h[2] + 0.10 * arc), "root")
        pose.curl[s] = 0.72 - 0.6 * k
    return pose


@clip("Scooter_Ride", 2.4, True, lag=0.02, note="feet on the scooter's floor, hands on the bar")
def scooter_ride(t):
    pose = sit(t, 0.4, 0.745)
    pose.hips = SC_SEAT + V(0, 0.112, 0.02)
    pose.pelvis, pose.spine, pose.chest = V(2, 0, 1.2 * sine(t, 2.4)), V(7, 0, -0.8 * sine(t, 2.4)), V(3, 0, 0)
    pose.neck, pose.head = V(-5, 0, 0), V(-6, 3 * sine(t, 2.4, 0.1), 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = SC_FOOT * V(x, 1, 1) + V(0, 0.085, -0.09)
        pose.foot_turn[s] = V(-4, 6, 0)
        pose.knee[s] = V(x * 0.35, 0.6, 1)
        pose.hand[s] = (SC_BAR * V(x, 1, 1) + V(0, 0.040, -0.085), "root")
        pose.pole[s] = V(x * 0.9, -0.8, -0.4)
        pose.grip[s] = (V(-x * 0.15, -0.35, 0.9), V(0, -1, -0.35))
        pose.curl[s], pose.thumb[s] = 0.72, 0.5
    return pose
