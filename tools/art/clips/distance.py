"""Keeping two metres."""
from kit.motion.clip import clip
from kit.motion.curves import sine
from kit.motion.pose import SIDES, arm
from kit.motion.stances import stand
from kit.space import V


@clip("M_Arms_Out", 4.8, True, note="both arms spread out like a bridge")
def arms_out(t):
    pose = stand(t, 4.8, 0.3)
    for s, x in SIDES:
        arm(pose, s, (0.66, 1.34 + 0.012 * x * sine(t, 2.4), 0.03), (0.2, -0.4, -1), (1, 0, 0), (0, -1, 0), 0.05)
    return pose


@clip("M_Waltz", 2.4, True, note="arms round somebody who isn't there")
def waltz(t):
    pose = stand(t, 2.4, 1.6)
    pose.spine, pose.chest = pose.spine + V(-2, 8 * sine(t, 2.4), 5 * sine(t, 2.4)), pose.chest + V(-3, 8 * sine(t, 2.4), 0)
    arm(pose, "Left", (0.42, 1.45, 0.22), (1, -1, -0.2), (0.1, 1, 0.3), (-0.5, 0, 1), 0.4)
    arm(pose, "Right", (0.14, 1.2, 0.38), (1, -0.2, 0.1), (-0.8, 0, 0.6), (-0.5, 0, -0.8), 0.2)
    return pose
