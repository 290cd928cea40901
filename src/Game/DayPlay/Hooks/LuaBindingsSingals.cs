/*
 * Registers four Lua functions on enabling and removes them on disabling. Three pass to the
 * current day's timeline and DayEnd opens the day-complete screen, each looking up its target at
 * the moment of the call.
 */
using Game.DayPlay.Runner;
using Game.Shell;

namespace Game.DayPlay.Hooks;

/// <summary>While it is enabled, dialogue scripts can steer the day's timeline and end the day.</summary>
public sealed class LuaBindingsSingals : Component
{
    /// <summary>
    /// Must list each name that OnEnabled registers, or that function stays callable after
    /// disabling.
    /// </summary>
    private static readonly string[] Functions = [nameof(Unpause), nameof(Pause), nameof(PlayClip), nameof(DayEnd)];

    public void Unpause() => LevelManager.Current.Today.Unpause();

    public void Pause() => LevelManager.Current.Today.PauseCutscene();

    public void PlayClip(string clipId) => LevelManager.Current.Today.PlayClip(clipId);

    public void DayEnd() => ScriptRegistry.Current.dayCompleteHandler.ShowDayCompleteUI();

    protected override void OnEnabled()
    {
        Lua.Register(nameof(Unpause), Unpause);
        Lua.Register(nameof(Pause), Pause);
        Lua.Register(nameof(PlayClip), PlayClip);
        Lua.Register(nameof(DayEnd), DayEnd);
    }

    protected override void OnDisabled() => Array.ForEach(Functions, Lua.Unregister);
}
