namespace Game.Base.Panels;

/// <summary>The panels that belong to no feature. A feature names its own in a class like this one.</summary>
[PanelIds]
public static class PanelId
{
    public const string LoadingBar = "loadingBar";
    public const string ScreenFade = "screenFade";
    public const string SettingsButton = "settings_button";
    public const string SoftMask = "softMask";
    public const string StartupCover = "initializationCanvas";
}

/// <summary>The constants of this class are ids of panels that code looks up: the content build wants each in the main scene.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PanelIdsAttribute : Attribute;
