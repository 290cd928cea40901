using Game.Base.Sound;
using Game.Shell;

namespace Game.Content.Promotion;

/// <summary>A card that shows one of the studio's other games. Its texts come from outside: give it plain labels.</summary>
public sealed class PromotionScreenReference
{
    private const string Table = "StudioGames";

    public required SceneObject promotionScreenObj;
    public required Picture iconImage;
    public required Label titleText;
    public required Label subtitleText;
    public required Label buttonText;

    /// <summary>Opened for a game without a link of its own.</summary>
    public string companionStoreUrl = "https://www.marvane.invalid/apps/aumi";

    private TavrinCrossPromotion? tavrinCrossPromotion;

    public GamePromotion? currentGameForPromotion { get; private set; }

    public bool HasGames => List is { IsPresentable: true };

    private CrossPromotion? List
    {
        get
        {
            tavrinCrossPromotion = tavrinCrossPromotion.Alive() ?? App.Current.FindController<TavrinCrossPromotion>();
            return tavrinCrossPromotion.Alive()?.crossPromotion?.crossPromotion;
        }
    }

    /// <summary>Draws a game and shows it; without one, hides the card.</summary>
    public void GetPromotionData()
    {
        currentGameForPromotion = HasGames ? List?.GetNextGame(useRandom: true) : null;
        UpdateUI();
    }

    public void UpdateUI()
    {
        promotionScreenObj.SetActive(currentGameForPromotion is not null);
        if (currentGameForPromotion is { } game)
        {
            iconImage.Sprite = game.icon;
            iconImage.Owner.SetActive(game.icon != null);
            titleText.Text = game.title ?? "";
            subtitleText.Text = StringTables.Translate(Table, game.subtitle ?? "");
            buttonText.Text = StringTables.Translate(Table, game.ctaText ?? "");
        }
    }

    public void OpenStore()
    {
        SoundManager.Instance?.PlayButtonSfx();
        Opener.Open(currentGameForPromotion?.androidStoreUrl is { Length: > 0 } link ? link : companionStoreUrl);
    }
}
