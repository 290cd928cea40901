/*
 * Checks the consent flow against simulated platform SDKs: the age question, the consent dialog,
 * the advertising id, system permissions and the testers' list. Most tests start a game with
 * chosen answers, step it until every consent has been asked for, and then compare the service's
 * state with the calls and journal lines left behind. Others switch an SDK to throwing or silence
 * through PluginHost, to see that a question still ends and can be asked again.
 */
using Engine.Plugins;
using Engine.Runtime;
using Engine.Testing;
using Kestrum;
using Kestrum.Privacy;
using Simulation;

namespace Game.Tests.Privacy;

public sealed class ConsentViewTests
{
    private static IConsentService Consents => Sdks.Service<IConsentService>();

    /// <summary>
    /// Age is asked for in Brazil with a limit of 18 and in USTX with 13, but not in USCA or an
    /// unknown place, where it counts as granted. The place is read whatever its case, the signal
    /// is not: "granted" in small letters is no known signal, so it denies, sets the flag and
    /// reports nothing.
    /// </summary>
    [Theory]
    [InlineData("br/any", "Granted", ConsentStatus.Granted, ConsentContextFlags.None, 18, "granted")]
    [InlineData("BR", "Denied", ConsentStatus.Denied, ConsentContextFlags.None, 18, "denied")]
    [InlineData("BR", "Unknown", ConsentStatus.Denied, ConsentContextFlags.NoStrictAgeSignal, 18, "unknown")]
    [InlineData("BR", "granted", ConsentStatus.Denied, ConsentContextFlags.NoStrictAgeSignal, 18, null)]
    [InlineData("US/USTX", "Declined", ConsentStatus.Granted, ConsentContextFlags.None, 13, "declined")]
    [InlineData("US/USCA", "Denied", ConsentStatus.Granted, ConsentContextFlags.None, null, null)]
    [InlineData("", "Denied", ConsentStatus.Granted, ConsentContextFlags.None, null, null)]
    public void The_age_counts_where_it_is_regulated_and_decides_what_else_is_asked(
        string place, string signal, ConsentStatus status, ConsentContextFlags flags, int? askedAge, string? reported)
    {
        using var game = Sdks.Start($"CoreUsercentrics.checkCountryAndRegion={place}", $"UserAgeRangeManager={signal}");
        game.StepUntil(() => Consents.DidAskForConsent(ConsentType.All));

        Assert.Equal(new Consent(ConsentType.AgeCompliance, status, flags), Assert.Single(Consents.GetConsents(ConsentType.AgeCompliance)));
        // Where age isn't regulated the platform must not be asked at all, so the expected list is
        // empty.
        Assert.Equal(askedAge is null ? [] : [$"getAgeSignal({askedAge}, UserAgeRangeProxy)"], game.CallsTo("UserAgeRangeManager"));
        // The part after the last underscore is the outcome, so an event ending in "age_denied"
        // gives "denied".
        Assert.Equal(reported, game.Journal.FirstOrDefault(line => line.Contains("event age_", StringComparison.Ordinal))?.Split('_')[^1]);
        // The age outcome carries over to the other consents. When it is denied, the advertising
        // id isn't even requested from the platform.
        Assert.Equal(status, Consents.GetConsentStatus(ConsentServiceIds.Analytics));
        Assert.Equal(status, Consents.StatusOf(ConsentType.AdvertisingIdentifier));
        Assert.Equal(status == ConsentStatus.Granted, game.CallsTo("GoogleAdvertisingId").Count > 0);
    }

    [Theory]
    [InlineData("CoreUsercentrics.checkCountryAndRegion")]
    [InlineData("UserAgeRangeManager")]
    [InlineData("GoogleAdvertisingId")]
    public void A_call_that_has_thrown_leaves_nothing_busy(string sdk)
    {
        using var game = GameHarness.Start((WholeGame.Setup with { Scene = null }).Then(() =>
        {
            // Brazil is chosen so that the age question is asked too; elsewhere a refusing age SDK
            // might never be called.
            Sdks.Answer("CoreUsercentrics.checkCountryAndRegion=BR");
            PluginHost.FindSwitches(sdk).Refuse = true;
        }));
        game.Wait(1);
        // The failed attempt must not count as having asked, or the player would not be asked
        // again.
        Assert.False(Consents.DidAskForConsent(ConsentType.All));

        PluginHost.FindSwitches(sdk).Refuse = false;

        // Asking again has to finish without an error, which it could not do if the failed call
        // had left a request marked as running.
        Assert.Null(game.Finish(Consents.AskForConsentAsync(ConsentType.All)).Error);
    }

    [Theory]
    [InlineData("<html>")]
    [InlineData("""{"consents":[],"consents":[]}""")]
    public void An_answer_that_cannot_be_read_still_ends_the_question(string answer)
    {
        using var game = Sdks.Start();
        Sdks.ThrowFrameworkErrors();
        // With the simulated platform silent, the only answer the proxy gets is the one handed to
        // it below.
        PluginHost.FindSwitches("CoreUsercentrics").IsSilent = true;
        var platform = new AndroidUsercentricsNativeProxy();
        string? error = null;
        platform.ShowFirstLayerIfNeeded(result => error = result.Error);

        // Text that isn't JSON and JSON with a repeated key must both reach the waiting callback
        // as an error, or whoever awaits the dialog would wait on.
        platform.ResponseReceived(answer);

        Assert.StartsWith("The consent platform's answer can't be read", error, StringComparison.Ordinal);
    }

    [Fact]
    public void Two_requests_share_one_dialog_under_which_the_game_stands_still()
    {
        using var game = GameHarness.Start(WholeGame.Setup with { Scene = null, HasPlayer = true });
        game.Wait(1);
        // The boot has already opened the dialog by now, so this second request has to join it.
        // One tap on AcceptAll then answers both.
        var second = Consents.AskForConsentAsync(ConsentType.Legal);
        var gameTime = GameClock.Now;
        game.Wait(1);
        // A second has been stepped through, yet game time hasn't moved, because the open dialog
        // holds it.
        Assert.Equal(gameTime, GameClock.Now);

        game.Tap("AcceptAll");

        Assert.Equal(5, game.Finish(second).Consents?.Count(consent => consent.Status == ConsentStatus.Granted));
        // Game time must also run again once the dialog is gone.
        game.StepUntil(() => Consents.DidAskForConsent(ConsentType.All) && GameClock.Now > gameTime);
    }

    [Fact]
    public void Callers_share_one_request_for_the_advertising_id_and_hear_only_of_a_changed_status()
    {
        using var game = Sdks.Start();
        game.StepUntil(() => Consents.DidAskForConsent(ConsentType.All));
        game.Wait(1);
        var service = Sdks.Service<IAdvertisingIdService>();
        var before = game.CallsTo("GoogleAdvertisingId").Count;
        List<ConsentStatus> changes = [];
        service.ConsentStatusChanged += changes.Add;

        Sdks.Answer("GoogleAdvertisingId=error");
        // The two requests overlap, so they share one call to the platform and get the very same
        // result object.
        var both = game.Finish(Task.WhenAll(service.GetAdvertisingIdInfoAsync(), service.GetAdvertisingIdInfoAsync()));
        Sdks.Answer("GoogleAdvertisingId=limited");
        game.Finish(service.GetAdvertisingIdInfoAsync());

        Assert.Same(both[0], both[1]);
        // One call for the shared pair and one for the later request make two.
        Assert.Equal(before + 2, game.CallsTo("GoogleAdvertisingId").Count);
        // Two requests were answered, but the event fires only when the status differs from the
        // last one known, so Denied is heard once.
        Assert.Equal([ConsentStatus.Denied], changes);
        Assert.DoesNotContain(game.Journal, line => line.Contains(both[0].Id ?? "", StringComparison.Ordinal));
    }

    /// <summary>
    /// With "never" no completion is raised within the two steps, so the status stays null and the
    /// permission counts as not granted.
    /// </summary>
    [Theory]
    [InlineData("allow", PermissionStatus.Granted)]
    [InlineData("deny", PermissionStatus.Denied)]
    [InlineData("never", null)]
    public void A_permission_is_asked_of_the_platform(string answer, PermissionStatus? heard)
    {
        using var game = Sdks.Start($"Permission.requestUserPermission={answer}");
        game.Wait(1);
        var service = Sdks.Service<INativePermissionsService>();
        PermissionStatus? status = null;
        service.PermissionRequestCompleted += permission => status = permission.Status;

        service.RequestRuntimePermission("CAMERA");
        game.Step(2);

        Assert.Equal(heard, status);
        Assert.Equal(heard == PermissionStatus.Granted, service.IsPermissionGranted("CAMERA"));
    }

    [Fact]
    public void The_testers_list_names_the_services_it_knows_and_collects_the_others()
    {
        using var game = Sdks.Start();
        game.StepUntil(() => Consents.DidAskForConsent(ConsentType.All));
        // The text holds the awkward cases: a commented line, lines without an id, an id without a
        // name, mixed line endings, stray spaces and an id given twice.
        var names =
            new ServiceNames("# mNsmSBnU4 | No\r\n| No\r\nUrlRoM-tffaqHz |\n woy6ZSD_k | Old\n woy6ZSD_k |  A | B \n15yJaozjW01O-E|C");

        var lines = new ConsentReport(Consents, new()).LegalList(names).Split('\n');

        // The later of the two entries for this id wins. Only the first bar separates id from
        // name, so the name itself may contain one.
        Assert.Contains("A | B (woy6ZSD_k) => Granted (contextFlags: None)", lines);
        // An id counts as not provided if its line is commented out, if its name is blank or if it
        // isn't listed at all.
        Assert.Equal(["", "NOT PROVIDED ids:", "- mNsmSBnU4", "- ts8Kftcz3mkI_e", "- UrlRoM-tffaqHz", ""], lines[6..]);
    }
}
