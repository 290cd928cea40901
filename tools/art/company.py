"""Clips for keeping company: a hug, a drink, and long hours on a chair."""
from acting import SIDES, arm
from anim import K, V, clip, phone_arm, sit, sn, stand


@clip("M_Embrace", 4.8, True, note="arms round somebody 0.3 m ahead, head to the left")
def _(t):
    p = stand(t, 4.8, .2)
    p.sp, p.hd = p.sp + V(3, 0, 2 * sn(t, 4.8)), V(4, 0, -10)
    for s, x in SIDES:
        arm(p, s, (.19, 1.20 + .05 * x, .38), (1, -.2, .1), (-.8, 0, .6), (-.5, 0, -.8), .2)
    return p


@clip("M_Swig", 4.0, True, note="a glass in the right hand, at the lips")
def _(t):
    p = stand(t, 4.0, .3)
    p.hd = V(-7 + 2 * sn(t, 1.0), 0, 0)
    arm(p, "Right", (.10, 1.37, .17), (.6, -1, 0), (-.3, .3, .9), (-1, 0, -.3), .55)
    return p


@clip("M_Seated_Notes", 4.0, True, note="on a seat, writing in what the left hand holds")
def _(t):
    p = sit(t, .3)
    phone_arm(p, "Left", (.10, 1.14, .24))
    w = K(t, [(0, 0), (.3, 1), (3.0, 1), (3.4, 0)], 4.0)
    arm(p, "Right", (.07 + .014 * w * sn(t, .4), 1.22 + .008 * w * sn(t, .25), .19), (1, -1, -.2), (-.6, .1, .8), (-.3, -1, .3), .6)
    return p


@clip("M_Seated_Table", 4.8, True, note="on a seat, both forearms on the table")
def _(t):
    p = sit(t, .6)
    p.sp = p.sp + V(7, 0, 0)
    for s, _x in SIDES:
        arm(p, s, (.15, .80, .33), (1, -.4, -.5), (-.4, 0, 1), (0, -1, 0), .25, "root")
    return p


@clip("M_Seated_Nap", 4.8, True, note="on a seat, the head fallen to one side")
def _(t):
    p = sit(t, 0)
    p.ch, p.nk, p.hd = p.ch + V(2, 0, 4), V(5, 0, 8), V(6 + 1.5 * sn(t, 4.8), 0, 14)
    return p


@clip("M_Seated_Guffaw", 2.4, True, note="on a seat, laughing, hands on the belly")
def _(t):
    p = sit(t, 0)
    p.ch, p.hd = V(-3 + 6 * sn(t, 2.4) + 2 * sn(t, .3), 0, 0), V(-9 + 3 * sn(t, .3, .2), 0, 4)
    for s, _x in SIDES:
        arm(p, s, (.13, 1.02, .15), (1, -.3, -.3), (-1, 0, .3), (0, 0, -1), .2)
        p.sh[s] = V(0, 0, 5 + 3 * sn(t, .3))
    return p
