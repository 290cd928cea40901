using Rig.Playing;

[assembly: WayOn("DownloadButton")]
[assembly: WayOn("ConfirmName")]
[assembly: WayOn("FollowUs/Close")]
[assembly: WayOn("RatePrompt/NotNow")]
[assembly: WayOn("gameOver/TryAgain")]
[assembly: WayOn("RideAgain")]
[assembly: WayOn("RefillSheet/Close")]
[assembly: WayOn("GemSheet/Close")]
