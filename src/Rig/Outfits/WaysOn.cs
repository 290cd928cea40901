using Rig.Playing;

[assembly: WayOn("ClosePicker")]
[assembly: WayOn("CloseTrunk")]
