namespace Kestrum.TesterGui;

public enum FillContentMoment
{
    OnFoldoutFirstExpanded,
    OnTesterGUIOpened,
}

public enum ScreenCorner
{
    TopLeft,
    BottomLeft,
    TopRight,
    BottomRight,
    None,
}

public sealed class GeneralConfiguration
{
    public bool showOnStartup;

    /// <summary>No gesture and no opening at the start. If it is set before the service starts, the console captures nothing.</summary>
    public bool disableTesterGUI;

    public bool rememberStateBetweenSessions = true;
    public FillContentMoment fillContentMoment;

    /// <summary>Whether the remote switch is asked.</summary>
    public bool useFirebaseRemoteConfig = true;
}

public sealed class LauncherConfiguration
{
    /// <summary>Three corners or more. By default, once round clockwise from the bottom left.</summary>
    public List<ScreenCorner>? sequence =
        [ScreenCorner.BottomLeft, ScreenCorner.TopLeft, ScreenCorner.TopRight, ScreenCorner.BottomRight, ScreenCorner.BottomLeft];

    /// <summary>A corner's share of the screen's width and height.</summary>
    public float cornerSize = 0.2f;

    public bool allowClosingWithBack = true;
}

public sealed class DisplayConfiguration
{
    public float sortingOrder = 100f;

    /// <summary>This and the next name files in content/TesterGUI.</summary>
    public string panelSettingsFileName = "TesterGUI_PanelSettings";

    public string uxmlFileName = "TesterGUI_Layout";
    public bool showAutoScrollOnMain = true;
    public float backgroundOpacity = 0.7f;
}
