using Game.Base.Saves;

namespace Game.Content.Stories;

/// <summary>The days on which each story shows its selection button.</summary>
public sealed class RuravSelectionDay_SO : DataAsset
{
    [Items]
    public RuravSelectionButtonData[] ruravSelectionButtonDatas = [];

    /// <summary>None from an empty list; any other must have the story.</summary>
    public RuravSelectionButtonData? GetRuravButtonData(Rurav rurav) =>
        ruravSelectionButtonDatas is [] ? null : ruravSelectionButtonDatas.First(entry => entry.rurav == rurav);
}

/// <summary>One story's row of <see cref="RuravSelectionDay_SO"/>.</summary>
public sealed class RuravSelectionButtonData
{
    public Rurav rurav;
    public int[] ruravSelectionButtonShowList = [];
}

/// <summary>The parts of a card that is locked.</summary>
public sealed class RuravLock : Component
{
    public required Picture ruravImage;
    public required Picture overlayImage;
    public required Picture lockImage;
    public required Label ruravUnlockText;
    public required SceneObject unlock_Obj;
    public required SceneObject comingSoon_Obj;
    public required Label comingSoonText;
    public required SceneObject maskImageObj;
}

/// <summary>The parts of a card that can be played.</summary>
public sealed class RuravUnlock : Component
{
    public required Picture ruravImage;
    public required Label playButtonTitle_Text;
    public required Button selectButton;
    public required SceneObject playButton_Obj;
    public required SceneObject completedButton_Obj;

    protected override void OnDisabled() => Tweens.Kill(playButton_Obj.Placement);
}
