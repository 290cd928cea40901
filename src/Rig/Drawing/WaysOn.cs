using Rig.Playing;

// Stand-in
[assembly: WayOn("drawingArea_canvas/Leave")]
