using System.Collections;
using Game.Base.Cues;
using Game.Base.Panels;
using Game.DayPlay.Days;

namespace Game.Content.Chapters;

/// <summary>What the <see cref="ChapterScreen"/> shows: one season, with a button for each of its days.</summary>
public sealed class ChapterPage : Component
{
    private static readonly Colour completedTextColor = Colour.FromHex("#FFEDD3");
    private static readonly Colour lockedTextColor = Colour.FromHex("#705C3E");

    public required UIDialogueElement chapterScreen;
    public required Placement content;
    public required Button buttonPrefab;
    public required Label seasonTitleText;

    /// <summary>The buttons count from the season's first day; this says which days of the story those are.</summary>
    public required Label seasonDaysText;

    public required Button prevSeasonButton;
    public required Button nextSeasonButton;
    public Picture? seasonBannerImage;
    public required ButtonFace completedDaySprite;
    public required ButtonFace currentDaySprite;
    public required ButtonFace lockedDaySprite;

    private readonly List<(int Day, Button Button, Label Number)> spawnedButtons = [];
    private string? _wantedBanner;

    public void ShowSeason(SeasonData season, int totalDays, Action<int> pick)
    {
        seasonTitleText.Text = season.seasonNameText.Get();
        seasonDaysText.Text = StringTables.Get("Stories", "season_days", (int)season.day.X, (int)season.day.Y);
        ShowBannerAsync(season.bannerSprite.Address).Forget();
        foreach (var (_, old, _) in spawnedButtons)
        {
            old.Owner.SetActive(false);
            Things.Destroy(old.Owner);
        }

        spawnedButtons.Clear();
        for (var day = (int)season.day.X; day <= Math.Min((int)season.day.Y, totalDays); day++)
        {
            AddButton(day, season.GetRelativeDay(day), pick);
        }
    }

    public void MarkDays(int currentDay, int furthestDay)
    {
        foreach (var (day, button, number) in spawnedButtons)
        {
            button.Interactable = day <= furthestDay;
            if (day > furthestDay)
            {
                lockedDaySprite.ShowOn(button.Owner.Get<Picture>());
                StartRoutine(ForceTextColor(number, lockedTextColor));
                continue;
            }

            var (background, ink) = day == currentDay ? (currentDaySprite, Colour.White) : (completedDaySprite, completedTextColor);
            background.ShowOn(button.Owner.Get<Picture>());
            number.Colour = ink;
        }
    }

    /// <summary>One frame later, so that it outlasts whatever a button does to its label as it is switched off.</summary>
    private static IEnumerator ForceTextColor(Label label, Colour colour)
    {
        yield return null;
        label.Alive()?.Colour = colour;
    }

    /// <summary>Decoding it would take as long as all the rest of the page, so a worker does that.</summary>
    private async Task ShowBannerAsync(string address)
    {
        _wantedBanner = address;
        await Assets.PreloadAsync([address]);
        if (_wantedBanner == address)
        {
            seasonBannerImage.Alive()?.Sprite = Assets.Load<Sprite>(address);
        }
    }

    private void AddButton(int day, int dayOfSeason, Action<int> pick)
    {
        var button = Things.Clone(buttonPrefab, content);
        button.Owner.Name = Invariant($"DayButton_{day}");
        button.Click.Add(() => pick(day));
        var number = button.Owner.AllInChildren<Label>(inactive: true)[0];
        number.Text = Invariant($"{dayOfSeason}");
        spawnedButtons.Add((day, button, number));
    }
}
