using Rig.Playing;

// Stand-in
[assembly: WayOn("OutfitPickUp/Leave")]
