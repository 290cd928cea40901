"""Carrying, giving and taking."""
from kit.motion.clip import clip
from kit.motion.curves import keyed, smooth
from kit.motion.pose import arm
from kit.motion.stances import carry_box, hold_box, phone_arm, stand, walk
from kit.space import V


@clip("root|M_Box_With_Idle", 3.6, True, note="box held in front of the belly")
def box_with_idle(t):
    return carry_box(t)


@clip("root|M_Box_Give", 1.8, False, events=[(0.95, "OnBoxGive")])
def box_give(t):
    pose = stand(0, 4.8, 0.6, False)
    k = keyed(t, [(0, 0), (0.28, -0.12), (0.85, 1), (1.05, 1.0), (1.45, 0.25), (1.8, 0)])
    rel = keyed(t, [(0, 1), (1.0, 1), (1.75, 0)])
    lean = keyed(t, [(0, 0), (0.28, -0.25), (0.85, 1), (1.05, 1), (1.6, 0)])
    pose.hips = pose.hips + V(0, -0.014 * max(lean, 0), 0.035 * lean)
    pose.spine, pose.chest = pose.spine + V(-3 * rel + 8 * lean, 0, 0), pose.chest + V(-3 * rel + 6 * lean, 0, 0)
    hold_box(pose, rel, 1.055 + 0.075 * max(k, 0), 0.265 + 0.155 * k, 0.165 + 0.02 * (1 - rel))
    pose.head = pose.head + V(6 * lean - 4 * smooth(1.1, 1.6, t), 0, 0)
    pose.neck = pose.neck + V(3 * rel, 0, 0)
    return pose


@clip("root|Recive_Box", 1.8, False, events=[(0.95, "OnBoxReceive")])
def recive_box(t):
    pose = stand(0, 4.8, 0.6, False)
    rel = keyed(t, [(0, 0), (0.75, 1), (1.8, 1)])
    k = keyed(t, [(0, 0), (0.75, 1), (1.0, 1), (1.5, -0.05), (1.8, 0)])
    w = keyed(t, [(0.9, 0), (1.12, 1), (1.5, 0.15), (1.8, 0)])
    pose.hips = pose.hips + V(0, -0.022 * w, 0.025 * k - 0.012 * w)
    pose.spine, pose.chest = pose.spine + V(-3 * smooth(0.9, 1.5, t) + 6 * k + 3 * w, 0, 0), pose.chest + V(
        -3 * smooth(0.9, 1.5, t) + 5 * k, 0, 0
    )
    hold_box(pose, rel, 1.055 + 0.070 * k - 0.03 * w, 0.265 + 0.150 * k, 0.175 - 0.010 * smooth(0.8, 1.0, t))
    pose.head = pose.head + V(5 * k + 5 * w, 0, 0)
    return pose


def cradle(pose):
    """The left hand under a pot that rides on the chest bone."""
    arm(pose, "Left", (0.17, 1.0, 0.17), (1, -0.5, -0.6), (-0.45, 0, 1), (0, 1, 0), 0.3)
    return pose


@clip("M_Cradle", 4.8, True, note="a pot on the left hand")
def cradle_clip(t):
    return cradle(stand(t, 4.8, 0.6))


@clip("M_Cradle_Stroll", 1.0, True, speed=1.0, note="walks with a pot on the left hand")
def cradle_stroll(t):
    return cradle(walk(t))


@clip("M_Cradle_Texts", 1.1, True, speed=1.0, note="walks with a pot on the left hand and the phone in the right")
def cradle_texts(t):
    pose = cradle(walk(t, 1.1, 1.0, 0.9, 0.8))
    phone_arm(pose, at=(-0.12, 1.215, 0.235))
    pose.neck, pose.head, pose.chest = pose.neck + V(5, -4, 0), pose.head + V(7, -8, 0), pose.chest * V(1, 0.45, 1)
    return pose


@clip("M_Porter", 1.0, True, speed=1.0, note="walks with something on PropBox")
def porter(t):
    pose = walk(t, 1.0, 1.0, 0.8, 0)
    pose.chest = pose.chest * V(1, 0.35, 1) + V(-3, 0, 0)
    hold_box(pose)
    return pose
