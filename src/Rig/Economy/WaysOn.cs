using Rig.Playing;

[assembly: WayOn("RewardBoard/Close")]
[assembly: WayOn("LeaveArcade")]
