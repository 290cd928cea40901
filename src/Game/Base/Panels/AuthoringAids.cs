namespace Game.Base.Panels;

/// <summary>Gives a screen's labels, bars and objects names in one place, for its authors.</summary>
public sealed class UIElementCollector : Component
{
    public List<TextType> textElements = [];
    public List<ProgressBar> progressBars = [];
    public List<TargetObj> targetObjects = [];

    public sealed class TextType
    {
        public string name = "";
        public Label? text;
    }

    public sealed class ProgressBar
    {
        public string name = "";
        public Picture? fillImage;
    }

    public sealed class TargetObj
    {
        public string name = "";
        public SceneObject? target;
    }
}

/// <summary>Put it on an object to find out from the log when that is switched.</summary>
public sealed class Dummy : Component
{
    protected override void OnEnabled() => EngineLog.Info($"{Name} enabled");

    protected override void OnDisabled() => EngineLog.Info($"{Name} disabled");
}
