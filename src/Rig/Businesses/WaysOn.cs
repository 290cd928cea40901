using Rig.Playing;

[assembly: WayOn("BusinessLesson/Accept")]
[assembly: WayOn("GuestScreens/Accept")]
[assembly: WayOn("CloseSlate")]

// In a lesson the way out opens with the first purchase.
[assembly: WayOn("CloseBusiness")]
[assembly: WayOn("jam_stand/Unlock")]
[assembly: WayOn("CloseRackets")]
[assembly: WayOn("CounterfeitGoods/Unlock")]
