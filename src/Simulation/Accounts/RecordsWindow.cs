/*
 * Opens the achievements and leaderboard windows. Both entry points give ShowAsync a template and
 * a callback; it reads the PlayerRecords in the cloud folder's turn, builds the dialog and lets
 * the callback fill its named elements. They return before the window is there, since the task is
 * not awaited.
 */
using Engine.Languages;
using Engine.Runtime;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Interaction;
using Game.Accounts.Store;
using Simulation.Plugins;

namespace Simulation.Accounts;

/// <summary>The store's achievements and leaderboard. Their rows are authored; an achievement's is named by its id.</summary>
internal static class RecordsWindow
{
    public static void ShowAchievements() => ShowAsync("ui/accounts/achievements", (window, records) =>
    {
        // The template's rows are the whole list: progress on an id without a row is neither shown
        // nor counted.
        var rows = window["Content"].Placement.Children.Select(row => row.Owner).ToList();
        foreach (var row in rows.Where(row => records.HasEarned(row.Name)))
        {
            window[row.Name + "/Earned"].SetActive(true);
            window[row.Name + "/Locked"].SetActive(false);
            window[row.Name + "/Emblem"].Require<OpacityGroup>().Opacity = 1f;
        }

        window["Count"].Require<Label>().Text =
            new LocalisedText("Records", "count").Get(rows.Count(row => records.HasEarned(row.Name)), rows.Count);
    }).Forget();

    public static void ShowLeaderboard() => ShowAsync("ui/accounts/leaderboard", (window, records) =>
    {
        // No score counts as 0 and ranks last. The sort is stable and the player is listed first,
        // so 64 ranks second, above Juno K.'s 64.
        var own = records.Scores.GetValueOrDefault(PlayGamesManager.LEADERBOARD_HIGH_SCORE);
        (string Name, long Score)[] players =
            [(SignInWindow.MemberName, own), ("Nightbus", 97), ("Juno K.", 64), ("Tealeaf", 23), ("Osk", 6)];
        foreach (var (index, player) in players.OrderByDescending(player => player.Score).Index())
        {
            // Index counts from 0, so the template needs Rank1 to Rank5.
            var row = FormattableString.Invariant($"Rank{index + 1}");
            window[row + "/Name"].Require<Label>().Text = player.Name;
            window[row + "/Score"].Require<Label>().Text = new LocalisedText("Account", "day").Get(player.Score);
            window[row + "/Own"].SetActive(player.Name == SignInWindow.MemberName);
        }
    }).Forget();

    private static async Task ShowAsync(string template, Action<SdkDialog, PlayerRecords> fill)
    {
        // If the disk fails, empty records stand in and the window still opens.
        var records = await CloudFolder.Current.InTurn(CloudFolder.Current.Read<PlayerRecords>, new PlayerRecords());

        // A second press has come before the first one's window.
        if (EscapeKey.HasOverlay)
        {
            return;
        }

        SdkDialog? window = null;
        window = new SdkDialog(template, pausesGame: true, back: () => window?.Close());
        window.OnClick("Close", () => window.Close());
        fill(window, records);
    }
}
