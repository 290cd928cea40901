using Engine.Ui.Interaction;

namespace Kestrum.TesterGui;

/// <summary>Keeps the pointer from the game's UI while the overlay shows, by switching off its router (the "event system").</summary>
internal sealed class GameInputSwitch
{
    private PointerRouter? _eventSystem;
    private bool _eventSystemExisted;

    public static PointerRouter? Active => PointerRouter.Current;

    public void SwitchOff()
    {
        _eventSystemExisted = Active is not null;
        _eventSystem = _eventSystem.Alive() ?? Active;
        _eventSystem.Alive()?.On = false;
    }

    /// <summary>Switches off one that has appeared since.</summary>
    public static void SwitchOffActive()
    {
        if (Active is { } router)
        {
            router.On = false;
            Log.InfoFormat("[TesterGUI] Disabled event system on gameObject : {0}", router.Owner.Name);
        }
    }

    public void SwitchBack()
    {
        if (Active is not null)
        {
            return;
        }

        if (_eventSystem.Alive() is { } remembered)
        {
            remembered.On = true;
        }
        else if (_eventSystemExisted || Finder.First<PointerRouter>() is not null)
        {
            Log.Info("[TesterGUI] Recreating EventSystem, as it existed before and does not exist now");
            Scenes.KeepAcrossScenes(new SceneObject("EventSystem").Add<PointerRouter>().Owner);
        }
    }
}
