using Engine.Testing;
using Game.Shell;
using Rig.Playing;

namespace Rig.Keypad;

/// <summary>The rig's player knows every code.</summary>
internal static class Safecracker
{
    [PlayerMove]
    private static bool PressNextKey(GameHarness game) => NextKey() is { } key && Interruptions.TapAny(game, item => item.Name == key);

    /// <summary>The key that brings an open keypad nearer to its code.</summary>
    private static string? NextKey() => ScriptRegistry.Instance?.lockerMinigame switch
    {
        not { LockerScreen.ActiveSelf: true } => null,
        var pad when pad.Nr == pad.Code => "KeyEnter",
        var pad => pad.Code.StartsWith(pad.Nr, StringComparison.Ordinal) ? $"Key{pad.Code[pad.Nr.Length]}" : "KeyDelete",
    };
}
