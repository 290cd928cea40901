using Kestrum.Config;

namespace Kestrum.Privacy;

public enum UsercentricsPopupLayout
{
    Default = 0,
    Sheet = 1,
    BottomPopup = 2,
    CenterPopup = 3,
    Fullscreen = 4,
}

public enum UsercentricsLoggerLevel
{
    None = 0,
    Error = 1,
    Warning = 2,
    Debug = 3,
}

/// <summary>The consent platform's settings. Its plug-in reads the identifiers and the log level itself.</summary>
public sealed class UsercentricsConfigNode : ConfigNode
{
    public const string ConfigKey = "usercentrics";
    public const string DefaultAssetName = "Usercentrics Config Node";

    public string? settingsId;

    /// <summary>In force until the age is known. Empty: the age-restricted one.</summary>
    public string? ruleSetId;

    public string? generalRuleSetId;
    public string? ageRestrictedRuleSetId;
    public string? alternativeRuleSetId;
    public UsercentricsPopupLayout popupLayout;

    /// <summary>Whether the game stands still while the platform's screen is open.</summary>
    public bool shouldPauseVantry = true;

    public UsercentricsLoggerLevel loggerLevel;

    /// <summary>Shows the first layer also to a player who has answered it.</summary>
    public bool forcePopupDisplay;

    public static UsercentricsConfigNode Current => Core.Config.GetConfigNode<UsercentricsConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;

    public override bool IsValid =>
        !string.IsNullOrEmpty(ageRestrictedRuleSetId) && !string.IsNullOrEmpty(generalRuleSetId) && base.IsValid;
}
