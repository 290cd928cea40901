using Engine.Languages;
using Engine.Plugins;
using Engine.Runtime;

namespace Simulation.Accounts;

/// <summary>What the simulated services of the accounts share: how they answer, and how they ask the player.</summary>
public abstract class AccountPlugin : Plugin
{
    private protected const string Cancel = "cancel";
    private protected const string Fail = "fail";

    private protected static CloudFolder Cloud => CloudFolder.Current;

    private protected void Reply<T>(PluginListener listener, Func<T> result) => Answer(() => listener.Invoke("onResult", result()));

    /// <summary>The work is done at once and in the order of the calls. A delay or silence holds back only the answer.</summary>
    private protected void ReplyFromCloud<T>(PluginListener listener, Func<T> work, T failure)
    {
        var done = Cloud.InTurn(work, failure);
        Answer(() => GiveAsync().Forget());

        async Task GiveAsync()
        {
            var given = GameHost.OweAnswer();
            var result = await done;
            EngineLog.Guard(() => listener.Invoke("onResult", result));
            given();
        }
    }

    /// <summary>The next result decides if there is one; else the player does, and without a player the answer is yes.</summary>
    private protected void AskToSignIn<T>(PluginListener listener, string titleKey, Func<T> agreed, T cancelled, T failed)
    {
        var next = Switches.TakeNextResult();
        if (next is null && Switches.WaitsForPlayer)
        {
            SignInWindow.Show(new LocalisedText("SignIn", titleKey), agrees => Reply(listener, () => agrees ? agreed() : cancelled));
        }
        else
        {
            Reply(listener, () => next == Cancel ? cancelled : next == Fail ? failed : agreed());
        }
    }
}
