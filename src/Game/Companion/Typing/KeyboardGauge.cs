using Engine.Plugins;
using Kestrum.Sdks;

namespace Game.Companion.Typing;

public readonly record struct KeyboardMeasure(float Pixels, string Source);

/// <summary>How high the soft keyboard is. The system's window is asked, ten times a second at most; a session has one gauge.</summary>
public sealed class KeyboardGauge
{
    private const double PollInterval = 0.1;
    private const string Failed = "jni-failed";

    private PluginObject? _decor;
    private PluginObject? _frame;
    private int? _imeType;
    private int _sdkInt;
    private double _nextPoll;
    private KeyboardMeasure _cached;
    private (Vector2 Screen, float Pixels) _learned;

    /// <summary>Holds the height that was last measured on a screen of this size.</summary>
    public static string LearnedKey => Invariant($"aumi_kb_px_{Screen.Width}x{Screen.Height}");

    /// <summary>None when the system says that it is closed. If it can't be asked: the engine's area, else what was learned.</summary>
    public KeyboardMeasure? Measure()
    {
        var measure = AndroidKeyboardHeightPx();
        if (measure.Pixels <= 1f)
        {
            if (measure.Source != Failed)
            {
                return null;
            }

            measure = new(SoftKeyboard.Height, "keyboard-area");
        }

        if (measure.Pixels <= 1f)
        {
            var learned = Preferences.GetFloat(LearnedKey);
            return new(learned, learned > 1f ? "learned (this device)" : "none");
        }

        if (_learned != (Screen.Size, measure.Pixels))
        {
            _learned = (Screen.Size, measure.Pixels);
            Preferences.SetFloat(LearnedKey, measure.Pixels);
        }

        return measure;
    }

    /// <summary>0 while it can't be read.</summary>
    public int AndroidSdkInt()
    {
        try
        {
            return _sdkInt = _sdkInt > 0 ? _sdkInt : PluginHost.GetStatic<int>("android.os.Build$VERSION", "SDK_INT");
        }
        catch (PluginException)
        {
            return 0;
        }
    }

    private KeyboardMeasure AndroidKeyboardHeightPx()
    {
        if (GameClock.RealNow < _nextPoll)
        {
            return _cached;
        }

        _nextPoll = GameClock.RealNow + PollInterval;
        try
        {
            _decor ??= CurrentActivity.Get().Call<PluginObject>("getWindow")?.Call<PluginObject>("getDecorView");
            _cached = _decor is null ? new(0f, Failed) : Ask(_decor);
        }
        catch (PluginException)
        {
            _cached = new(0f, Failed);
        }

        return _cached;
    }

    /// <summary>In the best way that the system's version has.</summary>
    private KeyboardMeasure Ask(PluginObject decor)
    {
        var sdk = AndroidSdkInt();
        var insets = sdk >= 23 ? decor.Call<PluginObject>("getRootWindowInsets") : null;
        if (sdk >= 30)
        {
            _imeType ??= PluginHost.CallStatic<int>("android.view.WindowInsets$Type", "ime");
            if (insets?.Call<PluginObject>("getInsets", _imeType)?.Get<int>("bottom") is >= 1 and int ime)
            {
                return new(ime, "ime-insets");
            }
        }

        if (insets?.Call<int>("getSystemWindowInsetBottom") - insets?.Call<int>("getStableInsetBottom") is >= 1 and int covered)
        {
            return new(covered, "system-insets");
        }

        _frame ??= PluginHost.New("android.graphics.Rect");
        decor.Call("getWindowVisibleDisplayFrame", _frame);
        var height = decor.Call<int>("getHeight") is > 0 and var own ? own : Screen.Height;
        return new(Math.Max(0, height - _frame.Get<int>("bottom")), "visible-frame");
    }
}
