"""Clips for shelves, lamps and getaways."""
from acting import SIDES, arm
from anim import CLIPS, V, clip, hold_box, phone_arm, sn, stand


@clip("M_Pockets", 4.8, True, note="both hands in the trouser pockets, shoulders up")
def _(t):
    p = stand(t, 4.8, .5)
    for s, _x in SIDES:
        arm(p, s, (.165, .95, .06), (1, 0, -.8), (-.55, -.8, -.2), (-.3, 0, -1), .1)
        p.sh[s] = V(0, 0, 8)
    return p


@clip("M_Shelf", 4.0, True, note="the right hand round something at the height of the chest, 0.45 m ahead")
def _(t):
    p = stand(t, 4.0, .3)
    p.sp = p.sp + V(5, 0, 0)
    arm(p, "Right", (.10, 1.27 + .003 * sn(t, .25), .42), (.8, -1, -.2), (0, .1, 1), (-1, 0, 0), .45, "root")
    return p


@clip("M_Inspect", 4.0, True, note="holds what is in the right hand up to the light")
def _(t):
    p = stand(t, 4.0, .4)
    phone_arm(p, at=(-.20, 1.46, .30))
    p.hd = p.hd + V(-5, -10, 0)
    return p


@clip("M_Getaway", .62, True, speed=6.0, note="runs with something on PropBox")
def _(t):
    p = CLIPS["root|M_Run"].fn(t)
    p.sp, p.ch = p.sp * V(.2, .3, 1), p.ch * V(0, .2, 1) + V(-6, 0, 0)
    hold_box(p)
    return p
