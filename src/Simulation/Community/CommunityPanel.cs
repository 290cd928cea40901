using Engine.Languages;
using Engine.Text;
using Game.Community;
using Simulation.Plugins;

namespace Simulation.Community;

/// <summary>The community's screen: the groups that the member's token opens, and a few posts to like.</summary>
internal sealed class CommunityPanel
{
    public const int Posts = 3;

    private readonly SdkDialog _dialog;
    private readonly Action _onClosed;

    public CommunityPanel(Action<OctopusEventKind> raise, Action onClosed)
    {
        _onClosed = onClosed;
        _dialog = new SdkDialog("ui/community/panel", pausesGame: true, back: Close);
        _dialog.OnClick("Close", Close);
        foreach (var like in Enumerable.Range(1, Posts).Select(number => FormattableString.Invariant($"Post{number}/Like")))
        {
            var lit = _dialog[like + "/Lit"];
            _dialog.OnClick(like, () =>
            {
                lit.SetActive(!lit.ActiveSelf);
                raise(OctopusEventKind.ReactionModified);
            });
        }
    }

    public void ShowEntitlements(string[] names)
    {
        if (names is not [])
        {
            _dialog["Groups"].Require<Label>().Text =
                new LocalisedText("Community", "groups").Get(RichText.Escape(string.Join(", ", names.Select(NameOf))));
        }
    }

    /// <summary>The remote table calls a group after a story's id and its days; a member reads the story's title.</summary>
    private static string NameOf(string group) =>
        group.Split(' ', 2) is [var story, var days] && new LocalisedText(story, "name").TryGet(out var title) ? $"{title} {days}" : group;

    private void Close()
    {
        _dialog.Close();
        _onClosed();
    }
}
