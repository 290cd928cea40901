"""With a phone in the hand."""
from kit.motion.clip import clip
from kit.motion.curves import keyed, sine
from kit.motion.stances import phone_arm, stand, walk
from kit.space import V


@clip("M_Walk With Mobile", 1.1, True, speed=1.0, note="phone in the right hand (PropRight)")
def walk_with_mobile(t):
    pose = walk(t, 1.1, 1.0, 0.9, 0.8)
    phone_arm(pose)
    pose.neck = pose.neck + V(10, -4, 0)
    pose.head = pose.head + V(12, -6 + 2 * sine(t, 1.1), 0)
    pose.chest = pose.chest * V(1, 0.45, 1)
    return pose


@clip("M_Walk_texting", 1.2, True, speed=1.0, note="both hands on the phone, thumbs typing")
def walk_texting(t):
    pose = walk(t, 1.2, 1.0, 0.8, 0)
    pose.chest = pose.chest * V(1, 0.35, 1)
    a, b = max(0, sine(t, 0.3)), max(0, sine(t, 0.3, 0.45))
    phone_arm(pose, "Right", (-0.050, 1.205, 0.225), a)
    phone_arm(pose, "Left", (0.050, 1.205, 0.225), b)
    for s in ("Left", "Right"):
        pose.curl[s] = 0.52
    pose.neck = pose.neck + V(13, 0, 0)
    pose.head = pose.head + V(17, 0, 1.5 * sine(t, 1.2))
    return pose


@clip("M_Phone_Ear", 4.0, True, note="phone call, phone in the right hand")
def phone_ear(t):
    pose = stand(t, 4.0, 0.8)
    pose.hand["Right"] = (V(-0.176, 1.482, 0.050), "head")
    pose.pole["Right"] = V(-0.75, -1, 0.15)
    pose.grip["Right"] = (V(0.10, 0.92, -0.20), V(1, -0.05, 0.10))
    pose.curl["Right"], pose.thumb["Right"] = 0.42, 0.35
    pose.shoulder["Right"] = V(0, 0, 8)
    pose.neck, pose.head = pose.neck + V(2, 0, -3), pose.head + V(2 + 2.5 * sine(t, 1.33), 3 * sine(t, 4.0), -5)
    g = keyed(t, [(0, 0), (0.9, 0), (1.4, 1), (1.9, 0.7), (2.3, 1), (3.0, 0)], 4.0)
    lo, hi = V(0.20, 0.866, 0.05), V(0.235, 1.09, 0.21)
    pose.hand["Left"] = (lo + (hi - lo) * g, "chest")
    pose.wrist["Left"] = V(10 * g, 28 * g, 10 * g)
    return pose


@clip("M_Phone_Look", 4.0, True, note="reading a message, phone in the right hand")
def phone_look(t):
    pose = stand(t, 4.0, 0.7)
    phone_arm(pose, "Right", (-0.080, 1.225, 0.240), max(0, sine(t, 0.5)) * (t % 4 < 2))
    pose.neck, pose.head = pose.neck + V(9, -5, 0), pose.head + V(12, -7, 2 * sine(t, 4))
    return pose
