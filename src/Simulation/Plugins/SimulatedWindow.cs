using Engine.Hosting;
using Engine.Plugins;
using Engine.Ui.Interaction;

namespace Simulation.Plugins;

/// <summary>The activity's window. All that it is asked is how much of it the keyboard covers, and that ten times a second.</summary>
[PluginClass("android.view.Window")]
public sealed class SimulatedWindow : Plugin
{
    public SimulatedView GetDecorView() => new();
}

[PluginClass("android.view.View")]
public sealed class SimulatedView : Plugin
{
    [Quiet]
    public int GetHeight() => Screen.Height;

    [Quiet]
    public SimulatedWindowInsets GetRootWindowInsets() => new();

    /// <summary>The frame counts from the top of the screen.</summary>
    [Quiet]
    public void GetWindowVisibleDisplayFrame(SimulatedRect frame) => frame.Bottom = Screen.Height - (int)SoftKeyboard.Height;
}

[PluginClass("android.view.WindowInsets")]
public sealed class SimulatedWindowInsets : Plugin
{
    [Quiet]
    public SimulatedRect GetInsets(int type) => new() { Bottom = type == SimulatedInsetTypes.Keyboard ? (int)SoftKeyboard.Height : 0 };

    [Quiet]
    public int GetSystemWindowInsetBottom() => Math.Max((int)SoftKeyboard.Height, GetStableInsetBottom());

    /// <summary>The home bar.</summary>
    [Quiet]
    public int GetStableInsetBottom() => (int)Screen.SafeArea.Y;
}

[PluginClass("android.view.WindowInsets$Type")]
public sealed class SimulatedInsetTypes : Plugin
{
    internal const int Keyboard = 8;

    public int Ime() => Keyboard;
}

[PluginClass("android.graphics.Rect")]
public sealed class SimulatedRect : Plugin
{
    [Quiet]
    public int Bottom { get; set; }
}
