using Rig.Playing;

// Stand-in
[assembly: WayOn("BusinessLesson/Leave")]
