"""Clips for carrying things through town, and for cutting hair."""
from acting import arm
from anim import V, clip, hold_box, phone_arm, sn, stand, walk


def cradle(p):
    """The left hand under a pot that rides on the chest bone."""
    arm(p, "Left", (.17, 1.0, .17), (1, -.5, -.6), (-.45, 0, 1), (0, 1, 0), .3)
    return p


@clip("M_Cradle", 4.8, True, note="a pot on the left hand")
def _(t):
    return cradle(stand(t, 4.8, .6))


@clip("M_Cradle_Stroll", 1.0, True, speed=1.0, note="walks with a pot on the left hand")
def _(t):
    return cradle(walk(t))


@clip("M_Cradle_Texts", 1.1, True, speed=1.0, note="walks with a pot on the left hand and the phone in the right")
def _(t):
    p = cradle(walk(t, 1.1, 1.0, .9, .8))
    phone_arm(p, at=(-.12, 1.215, .235))
    p.nk, p.hd, p.ch = p.nk + V(5, -4, 0), p.hd + V(7, -8, 0), p.ch * V(1, .45, 1)
    return p


@clip("M_Porter", 1.0, True, speed=1.0, note="walks with something on PropBox")
def _(t):
    p = walk(t, 1.0, 1.0, .8, 0)
    p.ch = p.ch * V(1, .35, 1) + V(-3, 0, 0)
    hold_box(p)
    return p


@clip("M_Snip", 2.4, True, note="scissors in the right hand, at the head of somebody who sits 0.55 m ahead")
def _(t):
    p = stand(t, 2.4, .3)
    p.sp = p.sp + V(3, 0, 0)
    arm(p, "Right", (.20 + .02 * sn(t, 2.4), 1.33 + .03 * sn(t, 1.2), .27 + .008 * sn(t, .3)), (1, -.6, -.3), (-.5, .25, .8), (-.3, -1, 0), .3, "root")
    arm(p, "Left", (.13, 1.30 + .015 * sn(t, 2.4, .3), .27), (1, -.8, -.3), (-.2, .5, .8), (-.3, -.7, .5), .15, "root")
    return p
