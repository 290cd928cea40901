"""Clips for the story's scenes: the gestures of a conversation, and the ways people sit when it goes badly."""
from anim import BED, K, Pose, V, blend, breathe, clip, lie, phone_arm, sit, sn, stand

SIDES = (("Left", 1), ("Right", -1))


def arm(p, s, at, pole, fingers, palm, curl=.2, space="chest"):
    """Written for the left arm; the right one is its mirror image."""
    m = V(1 if s == "Left" else -1, 1, 1)
    p.hand[s], p.pole[s], p.grip[s], p.curl[s] = (V(*at) * m, space), V(*pole) * m, (V(*fingers) * m, V(*palm) * m), curl


@clip("M_Shrug", 3.0, True, note="palms up; give it a length")
def _(t):
    p = stand(t, 3.0, .5)
    for s, _x in SIDES:
        arm(p, s, (.34, 1.11 + .012 * sn(t, 1.5), .21), (.3, -1, -.6), (.7, .15, .7), (0, 1, 0), .1)
        p.sh[s] = V(0, 0, 11)
    p.hd = p.hd + V(-3, 0, 8)
    return p


@clip("M_Hands_Hips", 4.8, True)
def _(t):
    p = stand(t, 4.8, .8)
    for s, _x in SIDES:
        arm(p, s, (.215, 1.02, .0), (1, .1, -.35), (-.35, -.6, .7), (-1, 0, 0), .3)
    p.ch = p.ch + V(-3, 0, 0)
    return p


@clip("M_Panic", 2.4, True, note="both hands on the head, looking left and right")
def _(t):
    p = stand(t, 2.4, 1.2)
    p.ch = p.ch + V(3, 13 * sn(t, 2.4), 0)
    p.hd = V(-2, 5 * sn(t, 2.4, .06), 0)
    for s, _x in SIDES:
        arm(p, s, (.215, 1.53, .05), (1, -.3, .6), (-.3, 1, -.2), (-1, 0, 0), .25)
    return p


@clip("M_Point", 4.0, True, note="the right arm stretched out ahead")
def _(t):
    p = stand(t, 4.0, .5)
    arm(p, "Right", (.20, 1.27 + .008 * sn(t, 2), .43), (.6, -1, 0), (0, .05, 1), (-1, -.3, 0), .35)
    return p


@clip("M_Offer", 4.0, True, note="holds out what lies in the right hand")
def _(t):
    p = stand(t, 4.0, .4)
    p.sp = p.sp + V(4, 0, 0)
    arm(p, "Right", (.12, 1.15, .38), (.6, -1, -.2), (-.1, .25, 1), (-.2, 1, -.25), .25)
    return p


@clip("M_Reach", 4.8, True, note="bent over something at table height, one hand on it")
def _(t):
    p = stand(t, 4.8, .3)
    p.hips = p.hips + V(0, -.02, -.05)
    p.sp, p.ch, p.nk = p.sp + V(13, 0, 0), p.ch + V(8, 0, 0), p.nk + V(-2, 0, 0)
    arm(p, "Right", (.10, 1.10 + .004 * sn(t, 2.4), .42), (.8, -1, -.2), (-.15, -.1, 1), (0, -1, 0), .2, "root")
    return p


@clip("M_Clipboard", 4.0, True, note="writes on what the left hand holds")
def _(t):
    p = stand(t, 4.0, .6)
    phone_arm(p, "Left", (.10, 1.10, .22))
    w = K(t, [(0, 0), (.3, 1), (2.2, 1), (2.6, 0)], 4.0)
    arm(p, "Right", (.07 + .014 * w * sn(t, .4), 1.20 + .008 * w * sn(t, .25), .17), (1, -1, -.2), (-.6, .1, .8), (-.3, -1, .3), .6)
    return p


@clip("M_Crouch", 3.2, True, note="on one knee, both hands busy with something on the floor 0.45 m ahead")
def _(t):
    p = Pose()
    p.hips, p.hr = V(0, .44, -.08), V(20, 0, 0)
    p.sp, p.ch, p.nk, p.hd = V(12, 0, 0), V(6, 3 * sn(t, 3.2), 0), V(-10, 0, 0), V(-4, 0, 0)
    p.foot["Left"], p.knee["Left"] = V(.17, .085, .18), V(.4, .6, 1)
    p.foot["Right"], p.fr["Right"], p.knee["Right"], p.toe["Right"] = V(-.13, .16, -.36), V(62, 0, 0), V(-.2, -.4, 1), -45
    for s, x in SIDES:
        arm(p, s, (.10 + .03 * sn(t, 1.6, .25 * x), .43 + .015 * sn(t, .8, .2 * x), .36), (1, 0, -.5), (-.2, -.6, .7), (-.3, -.7, -.5), .4, "root")
    return breathe(p, t, 1.6, .6)


@clip("M_Sit_Floor", 4.8, True, note="knees up, arms on them")
def _(t):
    p = Pose()
    p.hips, p.hr = V(0, .125, -.02), V(-18, 0, 0)
    p.sp, p.ch, p.nk, p.hd = V(16, 0, 0), V(10, 0, 0), V(0, 0, 0), V(1, 3 * sn(t, 4.8), 2)
    for s, x in SIDES:
        p.foot[s], p.fr[s], p.knee[s] = V(x * .15, .085, .52), V(0, 12, 0), V(x * .3, 1, .2)
        arm(p, s, (.11, .47, .37), (1, -.3, -.4), (-.4, -.5, .7), (0, -1, -.4), .25, "root")
    return breathe(p, t, 2.4)


def in_bed(t):
    p = Pose()
    p.hips, p.hr = V(0, BED + .115, -.40), V(-22, 0, 0)
    p.sp, p.ch, p.nk, p.hd = V(8, 0, 0), V(6, 0, 0), V(4, 0, 0), V(2, 2 * sn(t, 4.8), 0)
    for s, x in SIDES:
        p.foot[s], p.fr[s], p.knee[s] = V(x * .10, BED + .085, .40), V(-55, 14, 0), V(x * .15, 1, .1)
        arm(p, s, (.11, BED + .27, -.16), (1, -.2, -.7), (-.6, -.1, .8), (0, -1, 0), .2, "root")
    return breathe(p, t, 2.4)


@clip("M_Sit_Bed", 4.8, True, note="sitting up against the pillow of a bed, legs straight")
def _(t):
    return in_bed(t)


@clip("M_Bed_Reach", 4.8, True, note="as M_Sit_Bed, holding on to somebody on the left")
def _(t):
    p = in_bed(t)
    p.sp, p.ch = p.sp + V(6, 8, -7), p.ch + V(3, 10, -3)
    arm(p, "Left", (.56, BED + .45, -.18), (.4, -1, -.6), (1, .1, .35), (-.3, 0, 1), .6, "root")
    return p


@clip("M_Sleep", 4.8, True, note="on a bed, arms at the sides, so that props/duvet covers them")
def _(t):
    p = lie(t * .75)
    p.nk, p.hd = V(13, 0, 0), V(10 + .8 * sn(t, 4.8), 5, 3)
    for s, _x in SIDES:
        arm(p, s, (.24, BED + .05, .08), (1, -.15, 0), (.1, -.05, 1), (0, -1, 0), .2, "root")
        p.fr[s] = V(-25, 35, 0)
    return p


def doze(t):
    p = sit(t, 0)
    b = sn(t, 4.0)
    p.hips, p.hr = p.hips + V(0, 0, -.06), V(14, 0, 0)
    p.sp, p.ch, p.nk, p.hd = V(19 - b, 0, 0), V(15 - 1.2 * b, 0, 0), V(-6, 0, 14), V(-12 + b, 10, 42)
    arm(p, "Left", (.0, .80, .47), (1, 0, 0), (-1, 0, .2), (0, -1, 0), .2, "root")
    arm(p, "Right", (.02, .80, .36), (1, 0, 0), (-1, 0, .2), (0, -1, 0), .2, "root")
    return p


@clip("M_Doze", 4.0, True, note="on a seat at a table, head on the arms")
def _(t):
    return doze(t)


@clip("M_Startle", 2.4, False, note="from M_Doze to bolt upright, with a look to each side")
def _(t):
    up = sit(0, 0)
    up.sp, up.ch = V(-2, 0, 0), V(-4, 0, 0)
    up.hd = V(-3, K(t, [(.5, 0), (.8, -28), (1.2, -28), (1.5, 32), (2.4, 32)]), 0)
    for s, _x in SIDES:
        arm(up, s, (.22, .80, .30), (1, -.5, -.5), (0, 0, 1), (0, -1, 0), .1, "root")
    return blend(doze(0), up, K(t, [(0, 0), (.28, 1), (2.4, 1)]))
