using Game.Content.Promotion;
using Game.Content.Stories;

namespace Game.Content.Hub;

/// <summary>What <see cref="RuravSelection"/> needs of its screen. The page, and so every cover, is loaded only after the start.</summary>
public sealed class HubPage : Component
{
    /// <summary>In the order of the list.</summary>
    public List<RuravDetails> ruravDetails = [];

    public required RuravSelectionHomeScreenV2 ruravSelectionHomeScreenV2;
    public required SceneObject ruravInfoScreenObj;
    public required RuravInfoFields ruravInfoFields;
    public required PromotionScreenReference promotionScreen;

    /// <summary>Opens the promotion panel. It is there only while there is a game to promote.</summary>
    public required SceneObject promotionButton;

    protected override void OnFrame() => promotionButton.SetActive(promotionScreen.HasGames);
}

/// <summary>The parts of the panel from which a story is started.</summary>
public sealed class RuravInfoFields
{
    public required Picture ruravImage;
    public required Label ruravTitle;

    /// <summary>The label of the day that comes next.</summary>
    public required Label ruravStatus;

    public required Label summaryText;
    public required Label tagLineText;
    public Label? timeText;
    public required Button continueButton;
    public required Button closeButton;

    /// <summary>It only reports the wish.</summary>
    public required Button restartButton;

    public required Label playButtonText;
    public LocalisedText resumeButtonTitle_localized = LocalisedText.Empty;
    public LocalisedText playButtonTitle_localized = LocalisedText.Empty;
}
