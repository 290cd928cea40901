using Kestrum.Notifications;

namespace Game.Base.Saves;

/// <summary>Hands the notification layer its view of the current story's keys.</summary>
public static class RuravInitializer
{
    [RunAtStart(StartStage.BeforeFirstScene)]
    public static void Init() => RuravPrefsBridge.Provider = new RuravPrefsWrapper();
}

/// <summary>That view has no operations so far.</summary>
public sealed class RuravPrefsWrapper : IRuravPrefs;
