/*
 * Answers a request for the rating prompt with one "onClosed" call that carries a result and a
 * message. A scripted next result comes first, then a verdict stored earlier, then the dialog if a
 * player is there, and "NotNow" if not. Only the dialog stores a verdict, which later requests
 * repeat without asking.
 */
using Engine.Plugins;
using Engine.Ui.Widgets;
using Game.Shell.Rating;
using Simulation.Plugins;

namespace Simulation.Rating;

/// <summary>
/// The store's rating prompt. Like a store it spares a player who has rated or declined for good, and keeps the stars on the device.
/// Where nobody plays, the answer is "NotNow", or the next result: "Rate", "Never".
/// </summary>
[PluginClass(RatePrompt.JavaClass)]
public sealed class SimulatedRatePrompt : Plugin
{
    private const string MemoryName = "rating";
    private const int MostStars = 5;

    public void ForceShowRatePopup(PluginListener listener)
    {
        // Taken before the stored verdict is read, so a scripted result overrides it for this one
        // request and leaves it unchanged.
        if (Switches.TakeNextResult() is { } next)
        {
            Tell(listener, next, "Decided by the tester");
        }
        else if (Phone.Memory.Read<Verdict>(MemoryName) is { } verdict)
        {
            Tell(listener, verdict.Result, "Answered before");
        }
        else if (Switches.WaitsForPlayer)
        {
            Show(listener);
        }
        else
        {
            Tell(listener, nameof(RatePromptResult.NotNow), "Nobody to ask");
        }
    }

    private void Show(PluginListener listener)
    {
        var stars = 0;
        // Declared ahead of its construction because the back action, through Close, refers to it.
        SdkDialog? dialog = null;
        dialog = new SdkDialog("ui/rating/prompt", pausesGame: false, back: () => Close(RatePromptResult.NotNow));
        dialog.OnClick("Send", () => Close(RatePromptResult.Rate));
        dialog.OnClick("NotNow", () => Close(RatePromptResult.NotNow));
        dialog.OnClick("Never", () => Close(RatePromptResult.Never));
        foreach (var number in Enumerable.Range(1, MostStars))
        {
            dialog.OnClick(Star(number), () => Choose(number));
        }

        // Choosing again is allowed: after 4 and then 2, stars 1 and 2 are lit, 3 to 5 go dark,
        // and 2 is what counts.
        void Choose(int chosen)
        {
            stars = chosen;
            dialog["Send"].Require<Button>().Interactable = true;
            foreach (var number in Enumerable.Range(1, MostStars))
            {
                dialog[Star(number) + "/Lit"].SetActive(number <= stars);
            }
        }

        void Close(RatePromptResult result)
        {
            dialog?.Close();
            // NotNow leaves nothing in memory, so the next request can ask again. Never is stored
            // with 0 stars, even if some were chosen before.
            if (result != RatePromptResult.NotNow)
            {
                Phone.Memory.Write(MemoryName, new Verdict(result.ToString(), result == RatePromptResult.Rate ? stars : 0));
            }

            Tell(listener, result.ToString(), result == RatePromptResult.Rate ? FormattableString.Invariant($"{stars} stars") : "Closed");
        }

        static string Star(int number) => FormattableString.Invariant($"Star{number}");
    }

    private void Tell(PluginListener listener, string result, string message) => Answer(() => listener.Invoke("onClosed", result, message));

    private sealed record Verdict(string Result, int Stars);
}
