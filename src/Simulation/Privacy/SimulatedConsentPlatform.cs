using Engine.Plugins;
using Engine.Serialisation;
using Kestrum.Privacy;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>
/// The consent platform. It answers on a worker, and remembers the player's decision. Next results of both layers: "accept" and
/// "refuse" decide in the player's place; "fail", "garbage" and "empty" are its own faults.
/// </summary>
[PluginClass(AndroidUsercentricsNativeProxy.JavaClass)]
public sealed class SimulatedConsentPlatform : Plugin
{
    private const string PlaceMemory = "place";

    /// <summary>Who has asked since the dialog opened. There is only ever one dialog.</summary>
    private readonly List<PluginListener> _waiting = [];

    private static ConsentRecord Record => ConsentRecord.Current;

    [Quiet]
    public SimulatedConsentPlatform GetInstance() => this;

    public void Reinitialize(string? ruleSetId) =>
        Record.IsForGrownUp = ruleSetId is not null && ruleSetId == UsercentricsConfigNode.Current.generalRuleSetId;

    /// <summary>The system's country, until a next result such as "BR" or "US/USTX" moves the device for good; or "fail".</summary>
    public void CheckCountryAndRegion(PluginListener listener)
    {
        var next = Switches.TakeNextResult();
        if (next == "fail")
        {
            Answer(() => listener.Invoke("GetLocalizationFailed", "The location is unknown."), AnswerThread.Worker);
            return;
        }

        if (next?.Split('/') is [var country, .. var regions])
        {
            Phone.Memory.Write(PlaceMemory, new Place(country, regions.FirstOrDefault("")));
        }

        var place = Phone.Memory.Read<Place>(PlaceMemory) ?? new Place(new SimulatedLocale().GetCountry(), "");
        Answer(() => listener.Invoke("GetLocalizationSucceeded", place.Country, place.Region), AnswerThread.Worker);
    }

    /// <summary>It has one layout, the game's own.</summary>
    public void ShowFirstLayerIfNeeded(PluginListener listener, bool shouldPause, int layout, bool force)
    {
        if (AnswersUnasked(listener))
        {
            return;
        }

        if (Switches.WaitsForPlayer && (Record.IsOpenQuestion || (force && Record.IsForGrownUp)))
        {
            Join(listener, shouldPause)?.ShowFirstLayer();
            return;
        }

        if (Record.IsOpenQuestion)
        {
            Record.Decide(ConsentRecord.Everything);
        }

        SendRecord(listener, wasAsked: false);
    }

    /// <summary>Shows also in a journey, since somebody has asked for it.</summary>
    public void ShowSecondLayer(PluginListener listener, bool shouldPause)
    {
        if (!AnswersUnasked(listener))
        {
            Join(listener, shouldPause)?.ShowSecondLayer();
        }
    }

    private bool AnswersUnasked(PluginListener listener)
    {
        switch (Switches.TakeNextResult())
        {
            case ("accept" or "refuse") and var decision:
                Record.Decide(decision == "accept" ? ConsentRecord.Everything : []);
                SendRecord(listener, wasAsked: true);
                return true;
            case "fail":
                Send(listener, "ResponseFailed", "The consent settings could not be loaded.");
                return true;
            case "garbage":
                Send(listener, "ResponseReceived", "<html>Bad gateway</html>");
                return true;
            case "empty":
                Send(listener, "ResponseReceived", """{"consents":[]}""");
                return true;
            default:
                return Switches.IsSilent;
        }
    }

    /// <summary>None when a dialog is open already.</summary>
    private ConsentDialogs? Join(PluginListener listener, bool shouldPause)
    {
        _waiting.Add(listener);
        return _waiting.Count > 1 ? null : new ConsentDialogs(Record, shouldPause, () =>
        {
            _waiting.ForEach(each => SendRecord(each, wasAsked: true));
            _waiting.Clear();
        });
    }

    private void SendRecord(PluginListener listener, bool wasAsked)
    {
        var consents = ConsentRecord.Everything.Select(id => $$"""{"templateId":"{{id}}","status":{{Json.Write(Record.Allows(id))}}}""");
        Send(listener, "ResponseReceived",
            $$"""{"consents":[{{string.Join(',', consents)}}],"shouldCollectConsent":{{Json.Write(wasAsked)}}}""");
    }

    private void Send(PluginListener listener, string callback, string text) =>
        Answer(() => listener.Invoke(callback, text), AnswerThread.Worker);

    private sealed record Place(string Country, string Region);
}
