/*
 * Shows the community button's caption in the game's language and a badge with the number of
 * unseen notifications. The caption is written on enabling and again at each change of language,
 * while the badge changes only when UpdateBadgeCount is called.
 */
using Game.Localisation;

namespace Game.Community;

/// <summary>The community button's caption and its count of unseen notifications.</summary>
public sealed class OctopusButtonHandler : Component
{
    private const int MostShown = 99;

    private static readonly IReadOnlyDictionary<string, string> JoinCommunityText = new Dictionary<string, string>
    {
        ["ar"] = "انضم إلى\nالمجتمع",
        ["de"] = "Community\nbeitreten",
        ["es"] = "Únete a la\ncomunidad",
        ["fil"] = "Sumali sa\nKomunidad",
        ["fr"] = "Rejoindre la\ncommunauté",
        ["hi"] = "समुदाय से\nजुड़ें",
        ["id"] = "Gabung\nKomunitas",
        ["it"] = "Entra nella\ncommunity",
        ["ja"] = "コミュニティ\nに参加",
        ["ko"] = "커뮤니티\n참여",
        ["nl"] = "Naar de\ncommunity",
        ["pl"] = "Dołącz do\nspołeczności",
        ["pt"] = "Entre na\ncomunidade",
        ["ru"] = "Вступить\nв сообщество",
        ["th"] = "เข้าร่วม\nชุมชน",
        ["tr"] = "Topluluğa\nKatıl",
        ["vi"] = "Tham gia\nCộng đồng",
        ["zh"] = "加入\n社区",
        ["zh-Hant"] = "加入\n社群",
    };

    public required Label badgeCountText;
    public required SceneObject badge;
    public required Label joinLabel;

    public void UpdateBadgeCount(int count)
    {
        // Zero or less gives no text and hides the badge, 99 shows as "99", and 100 or more as
        // "99+".
        badgeCountText.Text = count < 1 ? "" : count > MostShown ? Invariant($"{MostShown}+") : Invariant($"{count}");
        badge.SetActive(count > 0);
    }

    /// <summary>
    /// The table has no English entry, so the English caption is passed separately.
    /// </summary>
    public void LocalizeLabel() => InlineLocalizer.Write(joinLabel, InlineLocalizer.Pick(JoinCommunityText, "Join\nCommunity"));

    protected override void OnEnabled()
    {
        Locales.SelectedChanged += OnLocaleChanged;
        // The event reports only later changes, so the present language is applied here.
        LocalizeLabel();
    }

    /// <summary>
    /// The event belongs to Locales, not to this component, so the handler has to be taken off
    /// again.
    /// </summary>
    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => LocalizeLabel();
}
