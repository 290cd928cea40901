using Game.Base.Saves;

namespace Game.Content.Stories;

/// <summary>A card's place in the list of stories.</summary>
public enum LifeChapterRole
{
    MainRurav = 0,
    MainRuravPart2 = 1,
    SideRurav = 2,
}

/// <summary>What the list of stories shows of one. The plain texts stand in where the localised ones give nothing.</summary>
public sealed class RuravDetails : DataAsset
{
    public Rurav rurav;
    public string ruravTitle = "";
    public LocalisedText ruravTitle_localized = LocalisedText.Empty;
    public string tagLine = "";
    public LocalisedText ruravSubTitle_localized = LocalisedText.Empty;
    public string ruravDescription = "";
    public LocalisedText ruravDescription_localized = LocalisedText.Empty;
    public Sprite? ruravContinueSprite;
    public Sprite? ruravSprite;
    public Sprite? ruravInfoSprite;

    /// <summary>Announced, but not playable yet.</summary>
    public bool isComingSoon;

    public bool isRuravNew;
    public LifeChapterRole lifeChapterRole = LifeChapterRole.SideRurav;

    /// <summary>For the large cards.</summary>
    public Sprite? lifeChapterCardSprite;
}
