using Rig.Playing;

// Stand-in
[assembly: WayOn("foodSelect/Leave")]
