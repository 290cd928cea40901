using Engine.Ui.Elements;
using Engine.Ui.Immediate;
using Engine.Ui.Interaction;

namespace Kestrum.TesterGui;

/// <summary>
/// Owns the overlay's document: loads it on first use, shows and hides it, and keeps the game's UI from the pointer meanwhile. It also
/// passes on the immediate pass and the end of the application.
/// </summary>
public sealed class TesterGUIDocumentHandler : Component
{
    public const string TesterGUIPropNodeName = "TesterGUI";

    private const string Folder = "TesterGUI/";

    public bool showOnStart;

    private readonly GameInputSwitch _gameInput = new();
    private AssetCollection? _collection;
    private bool _isShowing;

    /// <summary>Raised in every immediate pass, whether or not the overlay shows.</summary>
    public event Action? onGUIEvent { add => GuiPass.Drawing += value; remove => GuiPass.Drawing -= value; }

    public event Action? onApplicationQuitEvent;

    /// <summary>Made on first use; it outlasts scenes.</summary>
    public static TesterGUIDocumentHandler Instance =>
        Singleton.Of<TesterGUIDocumentHandler>() ?? new SceneObject(TesterGUIPropNodeName).Add<TesterGUIDocumentHandler>();

    /// <summary>From a successful show until the next hide.</summary>
    public static bool isVisible => Singleton.Of<TesterGUIDocumentHandler>()?._isShowing == true;

    public UiDocument? Doc => _collection?.Doc;

    public static void ShowStatic()
    {
        if (!Instance.ShowUIDocument())
        {
            Log.Error("[TesterGUI] Could not show UI Document.");
        }
    }

    public static void HideStatic() => Singleton.Of<TesterGUIDocumentHandler>()?.HideUIDocument();

    protected override void OnWake()
    {
        if (!Singleton.Claim(this))
        {
            Things.Destroy(this);
            return;
        }

        if (Placement.Parent == null)
        {
            Scenes.KeepAcrossScenes(Owner);
        }

        if (showOnStart)
        {
            ShowStatic();
        }
    }

    protected override void OnQuitting() => EngineLog.GuardEach(onApplicationQuitEvent);

    // The inspector can switch off this very object. The game must get its input back then.
    protected override void OnDisabled()
    {
        if (_isShowing && !GameHost.IsQuitting)
        {
            Core.GetService<TesterGUIService>()?.Hide(savePreference: false);
            HideUIDocument();
        }
    }

    private static void Close() => Core.GetService<ITesterGUIService>()?.Hide();

    private bool ShowUIDocument()
    {
        if (_isShowing)
        {
            return true;
        }

        _collection ??= CheckDocument();
        if (Doc.Alive() is not { } document)
        {
            return false;
        }

        Owner.SetActive(true);
        document.On = true;
        if (document.Root is null)
        {
            Log.Error("[TesterGUI] Could not find root visual element, loading document failed?");
            return false;
        }

        _isShowing = true;
        _gameInput.SwitchOff();
        if (TesterGUIConfigNode.Current.launcherConfiguration.allowClosingWithBack)
        {
            EscapeKey.AddOverlay(Close);
        }

        Core.GetService<ITesterGUIService>()?.AttachToDocument(document);
        return true;
    }

    private void HideUIDocument()
    {
        if (_isShowing)
        {
            _isShowing = false;
            Doc.Alive()?.On = false;
            EscapeKey.RemoveOverlay(Close);
            _gameInput.SwitchBack();
        }
    }

    /// <summary>None when a file is missing; the next show tries again.</summary>
    private AssetCollection? CheckDocument()
    {
        var display = TesterGUIConfigNode.Current.displayConfiguration;
        if ((Owner.Get<UiDocument>()?.Layout ?? Packaged.Load<ElementLayout>(Folder + display.uxmlFileName)) is not { } layout)
        {
            Log.ErrorFormat("[{0}:{1}] Failed to load UXML Layout.", nameof(TesterGUIDocumentHandler), nameof(CheckDocument));
            return null;
        }

        if (Packaged.Load<PanelSettings>(Folder + display.panelSettingsFileName)?.Copy(TesterGUIPropNodeName) is not { } settings)
        {
            Log.InfoFormat("[{0}:{1}] Failed to load panel settings.", nameof(TesterGUIDocumentHandler), nameof(CheckDocument));
            return null;
        }

        settings.SortingOrder = display.sortingOrder;
        var collection = new AssetCollection(Owner.GetOrAdd<UiDocument>(), layout, settings);
        collection.ApplyCollection();
        return collection;
    }

    private sealed record AssetCollection(UiDocument Doc, ElementLayout VisualTreeAsset, PanelSettings PanelSettings)
    {
        /// <summary>Leaves the document off, since it reads its layout when it is enabled.</summary>
        public void ApplyCollection()
        {
            Doc.On = false;
            Doc.Layout = VisualTreeAsset;
            Doc.Settings = PanelSettings;
        }
    }
}
