using Game.Base.Saves;

namespace Game.Content.Promotion;

/// <summary>The remote value "cross_promotion".</summary>
public sealed class CrossPromotionConfig
{
    public CrossPromotion? crossPromotion;
}

/// <summary>The studio's other games, of which a card shows one. The publisher's ad network has nothing to do with it.</summary>
public sealed class CrossPromotion
{
    public const string SequenceIndexKey = "CrossPromotion_SequenceIndex";

    public bool enabled;
    public List<GamePromotion?>? games;

    private int _sequenceIndex;
    private bool _hasAskedForAllIcons;

    /// <summary>Switched on, with a game to choose. A list of which no icon has come at all would look broken, and is not shown.</summary>
    public bool IsPresentable => enabled && games is not null && games.Exists(_hasAskedForAllIcons
        ? static game => game is { enabled: true, icon: not null }
        : static game => game is { enabled: true, iconUrl.Length: > 0 });

    public async Task DownloadAllIconsAsync()
    {
        await Task.WhenAll(games?.OfType<GamePromotion>().Select(game => game.DownloadIconAsync()) ?? []);
        _hasAskedForAllIcons = true;
    }

    /// <param name="useRandom">By weighted chance; else in turn, from the first at every start.</param>
    public GamePromotion? GetNextGame(bool useRandom)
    {
        var candidates = games?.OfType<GamePromotion>().Where(game => game.enabled).ToList() ?? [];
        return candidates is [] ? null : useRandom ? Draw(candidates) : NextInTurn(candidates);
    }

    private static GamePromotion Draw(List<GamePromotion> candidates)
    {
        var total = candidates.Sum(game => (long)game.weight);
        if (total < 1)
        {
            return Chance.Pick(candidates);
        }

        var drawn = Chance.Range(0, int.CreateSaturating(total));
        var sum = 0L;
        foreach (var game in candidates)
        {
            sum += game.weight;
            if (sum > drawn)
            {
                return game;
            }
        }

        return candidates[^1];
    }

    private GamePromotion NextInTurn(List<GamePromotion> candidates)
    {
        var index = _sequenceIndex % candidates.Count;
        _sequenceIndex = index + 1;
        PlayerPrefsTracked.SetInt(SequenceIndexKey, _sequenceIndex);
        PlayerPrefsTracked.Save();
        return candidates[index];
    }
}

/// <summary>One game of the list.</summary>
public sealed class GamePromotion
{
    public string? id;
    public string? title;
    public string? subtitle;
    public string? iconUrl;
    public string? androidStoreUrl;
    public string? iosStoreUrl;

    /// <summary>The label of the card's button.</summary>
    public string? ctaText;

    public int weight;
    public bool enabled;

    /// <summary>None until it has been downloaded. It is kept in memory only.</summary>
    internal Sprite? icon { get; private set; }

    public async Task DownloadIconAsync()
    {
        if (!string.IsNullOrEmpty(iconUrl))
        {
            icon = await ImageDownloadHelper.DownloadSpriteAsync(iconUrl);
        }
    }
}
