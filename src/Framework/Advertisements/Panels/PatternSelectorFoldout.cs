/*
 * Shows, for each ad unit with loaded patterns, its parameters and how far its pattern players
 * have got, and lets a tester advance them or simulate a purchase. FillContent subscribes to the
 * shared parameter dictionary and draws; DrawPatterns makes one section per unit, and Follow keeps
 * each section up to date from its own unit's events. A full drawing happens only when the number
 * of units changes or the purchase status is cleared. Every full drawing first ends the
 * subscriptions of the one before, which are gathered in a single delegate.
 */
using Engine.Text;
using Kestrum.Advertisements.Selectors;
using Kestrum.BusinessLogic;
using Kestrum.TesterGui;

namespace Kestrum.Advertisements.Panels;

/// <summary>Each unit's parameters and its place in its patterns, and a way to become a payer.</summary>
public sealed class PatternSelectorFoldout : ITesterGUIFoldout
{
    private const int PurchaseDollars = 2;

    /// <summary>
    /// The number of units at the last full drawing, which OnUpdated compares with the present one.
    /// </summary>
    private int _unitsDrawn;

    /// <summary>Ends the subscriptions of what is drawn.</summary>
    private Action? _unsubscribe;

    public string Name => "Pattern Selector";

    public void FillContent(IElementFactory factory)
    {
        PatternSelectorBase.parameterDictUpdated += OnUpdated;
        // The event is static and would keep this panel alive and drawing after the overlay is
        // gone, so the handler goes with the factory.
        factory.Destroyed += () => PatternSelectorBase.parameterDictUpdated -= OnUpdated;
        factory.Destroyed += Unsubscribe;
        DrawPatterns(factory);

        // Sections follow their own unit. Drawing all anew would close the one that the tester is reading.
        void OnUpdated()
        {
            if (PatternSelectorBase.ParameterDict.Count != _unitsDrawn)
            {
                DrawPatterns(factory);
            }
        }
    }

    /// <summary>
    /// Rewrites one section from scratch, which is why it clears first. It runs once when the
    /// section is made and again on each change that Follow hears of.
    /// </summary>
    private static void DrawParameters(IElementFactory section, IPatternParameterProvider parameters)
    {
        section.Clear();
        section.AddValueLabel("Timeout", $"{parameters.TimeoutMs}ms");
        section.AddValueLabel("Current Pattern Player", $"{parameters.CurrentPlayer?.Name} pattern");
        section.AddValueLabel("DefaultPattern", parameters.DefaultPatternString);
        section.AddValueLabel("Payer Pattern Mechanism On", $"{parameters.PayerPatternOn}");
        section.AddValueLabel("Is Paying user", $"{parameters.DidUserBuySomething}");
        if (parameters.PayerPatternOn)
        {
            section.AddValueLabel("Payer Pattern", parameters.PayerPatternString);
        }

        section.AddValueLabel("Ecpm Mechanism On", $"{parameters.EcpmOn}");
        if (parameters.EcpmOn)
        {
            // The invariant culture writes a decimal point whatever the device's language.
            section.AddValueLabel("Ecpm threshold", ((float)parameters.EcpmThreshold).ToString(CultureInfo.InvariantCulture));
        }

        section.AddValueLabel("Persistence across sessions", $"{parameters.PersistData}");
        DrawPlayer(section, parameters, parameters.DefaultPatternPlayer, parameters.DefaultPatternString);
        // Null makes DrawPlayer skip the payer pattern while its mechanism is off, even if a
        // player exists.
        DrawPlayer(section, parameters, parameters.PayerPatternOn ? parameters.PayerPatternPlayer : null, parameters.PayerPatternString);
    }

    private static void DrawPlayer(
        IElementFactory section, IPatternParameterProvider parameters, IPatternPlayer<PatternEntry>? player, string? pattern)
    {
        if (player is null)
        {
            return;
        }

        // Square brackets mark the player that the last choice was made with, matched by name.
        var name = parameters.CurrentPlayer?.Name == player.Name ? $"[Pattern {player.Name}]" : $"Pattern {player.Name}";
        // Each letter is escaped by itself before the colour is added, so a letter can't be read
        // as markup and the position still matches the player's index. Pattern "ABA" at index 1
        // reads "A [B] A", with the B in green.
        var letters = (pattern ?? "").Select(letter => RichText.Escape($"{letter}"))
            .Select((letter, index) => index == player.Index ? $"[<color=green>{letter}</color>] " : $"{letter} ");
        section.AddLabel($"{name} Index: {player.Index} loop: {player.Loop} ");
        section.AddLabel($"{string.Concat(letters)} {player.CurrentStep}");
        section.AddButton("Advance Player", player.AdvanceStep).Name = $"Advance {player.Name}";
    }

    private void DrawPatterns(IElementFactory factory)
    {
        // Has to come before the clearing: handlers of the old sections would otherwise go on
        // drawing into sections that are gone.
        Unsubscribe();
        factory.Clear();
        // Noted before the empty case returns, so that the first unit to load changes the count
        // from 0 to 1 and triggers a drawing.
        _unitsDrawn = PatternSelectorBase.ParameterDict.Count;
        if (_unitsDrawn == 0)
        {
            factory.AddLabel("No patterns loaded");
            factory.AddLabel("This can happen when no ad units were prepared (list populates when an ad unit starts to load.");
            return;
        }

        factory.AddLabel("Loaded Patterns:");
        foreach (var (unit, parameters) in PatternSelectorBase.ParameterDict)
        {
            Follow(factory.AddSubFactory(unit.ToString()), parameters);
        }

        if (Core.GetService<BusinessLogicService>() is { } businessLogic)
        {
            AddPayerButtons(factory, businessLogic);
        }
    }

    private void Follow(IElementFactory section, IPatternParameterProvider parameters)
    {
        // Kept in a variable because the same delegate has to be added to the events and later
        // removed from them.
        var redraw = () => DrawParameters(section, parameters);
        parameters.ParametersChanged += redraw;
        // A unit may lack either player; the null check then skips the subscription.
        parameters.DefaultPatternPlayer?.OnStepChanged += redraw;
        parameters.PayerPatternPlayer?.OnStepChanged += redraw;
        // Adds this unit's clean-up to those of the other units, so one call to Unsubscribe ends
        // them all.
        _unsubscribe += () =>
        {
            parameters.ParametersChanged -= redraw;
            parameters.DefaultPatternPlayer?.OnStepChanged -= redraw;
            parameters.PayerPatternPlayer?.OnStepChanged -= redraw;
        };
        redraw();
    }

    private void AddPayerButtons(IElementFactory factory, BusinessLogicService businessLogic)
    {
        factory.AddLabel("Simulate payer");
        factory.AddButton("Simulate Purchase", () =>
        {
            businessLogic.TrackCustomPurchase(PurchaseDollars, "TEST", "TEST_simulated_purchase");
            factory.LogResult($"This user has just spent {PurchaseDollars}usd");
        });
        factory.AddButton("Clear Purchase Status", () =>
        {
            businessLogic.iapRevenueTracking.ClearPurchaseStatus();
            // Draws all units anew, so that every section shows the cleared status. This closes
            // sections that were open.
            DrawPatterns(factory);
            factory.LogResult("Paying user flag cleared.");
        });
    }

    private void Unsubscribe()
    {
        _unsubscribe?.Invoke();
        // Emptied so that the next drawing gathers only its own clean-ups, and a second call does
        // nothing.
        _unsubscribe = null;
    }
}
