/*
 * Shows the error screen and waits until the player retries or leaves. AsyncShowRetryButton sets
 * up the screens, and ChooseAsync turns the first tap into a result, which the download offer uses
 * as well. Leaving is thrown as a LeftForLifeChaptersException, while retrying simply returns. The
 * button for leaving is built on first need by copying the box around Retry, then kept and only
 * shown or hidden.
 */
using Game.Base.Back;
using Game.Localisation;

namespace Game.Content.Downloads;

public sealed partial class DayDownloadProgressView
{
    /// <summary>
    /// Stands in when the title's table or key is missing, or its text is empty.
    /// </summary>
    private const string LifeChaptersFallback = "RUVO RODIDIDO";
    private const float LifeChaptersGap = 30f;

    /// <summary>
    /// Set together with the visual below, and only after the whole copy has succeeded. This is the
    /// button inside; the visual is the box that gets shown and hidden.
    /// </summary>
    private Button? _lifeChaptersButton;
    private SceneObject? _lifeChaptersVisual;

    /// <summary>For a day that is on the device but could not be built. Ends when the player taps Retry.</summary>
    /// <exception cref="LeftForLifeChaptersException">With <paramref name="canLeave"/>: the player gave up.</exception>
    public Task ShowLoadFailedAndWaitForRetry(bool canLeave)
    {
        // The day's content is already here, so the cause is never given as a lost connection.
        errorScreen.UpdateText(downloadFail_localizedString.Get());
        errorScreen.ShowCause(isOffline: false);
        return AsyncShowRetryButton(canLeave);
    }

    private static string LifeChaptersLabel()
    {
        const string table = "RuravSelectionTable", key = "rurav_selection_screen_title";
        if (!StringTables.Has(table, key))
        {
            EngineLog.Warning($"[Download] Ruvo Rodidido title not available: \"{table}\" has no \"{key}\".");
            return LifeChaptersFallback;
        }

        return StringTables.Get(table, key) is { Length: > 0 } title ? title : LifeChaptersFallback;
    }

    private async Task AsyncShowRetryButton(bool canLeave)
    {
        SetActiveErrorScreen(true);
        SetActiveProgressView(false);
        SetActiveStatusView(false);
        // Stays set after this method ends; it tells the next OfferDownload not to wait for the
        // download button.
        IsRetry = true;

        // May be null even when leaving is allowed, if no copy could be made; the back button then
        // still leaves.
        var leaveButton = canLeave ? LifeChaptersButton() : null;
        _lifeChaptersVisual.Alive()?.SetActive(canLeave);
        var leaves = await ChooseAsync(errorScreen.retry_Button, leaveButton, canLeave);
        _lifeChaptersVisual.Alive()?.SetActive(false);
        Click();
        ShowLoading();
        if (leaves)
        {
            throw new LeftForLifeChaptersException();
        }
    }

    /// <returns>Whether the player leaves. Only the first tap counts.</returns>
    private async Task<bool> ChooseAsync(Button goOnButton, Button? leaveButton, bool canLeave)
    {
        // TrySetResult ignores every call after the first, so a second tap cannot change or break
        // the choice.
        var choice = new TaskCompletionSource<bool>();
        // Both handlers are kept in locals because the same delegates are needed again to remove
        // them.
        Action goOn = () => choice.TrySetResult(false);
        Action leave = () => choice.TrySetResult(true);
        goOnButton.Click.Add(goOn);
        leaveButton?.Click.Add(leave);
        if (canLeave)
        {
            BackButtonManager.Instance?.Register(leave);
        }

        try
        {
            // Ends with a cancellation when LifeToken is cancelled; the finally block then still
            // takes the handlers off.
            return await choice.Task.WaitAsync(LifeToken);
        }
        finally
        {
            goOnButton.Click.Remove(goOn);
            leaveButton?.Click.Remove(leave);

            // Its own entry, not the top one: a dialog may have opened above it meanwhile.
            BackButtonManager.Instance?.UnRegister(leave);
        }
    }

    /// <summary>A copy of the box around Retry, right below it. None when Retry has no such box.</summary>
    private Button? LifeChaptersButton()
    {
        if (_lifeChaptersButton != null)
        {
            return _lifeChaptersButton;
        }

        // Needs two levels above Retry: the box to copy, and the holder in which the copy becomes
        // its sibling.
        if (errorScreen.retry_Button.Placement.Parent.Alive()?.Owner.Get<UiRect>() is not { } source
            || source.Placement.Parent.Alive() is not { } holder)
        {
            return null;
        }

        // Made outside the scene, so that its localised labels are gone before they could wake.
        var workshop = SceneObject.Detached("Workshop");
        var copy = Things.Clone(source.Owner, workshop.Placement);
        // Switched off before it joins the holder, and stays so until AsyncShowRetryButton shows
        // it.
        copy.SetActive(false);
        copy.Name = "Ruvo Rodidido Image";
        copy.AllInChildren<LocalisedLabel>(inactive: true).ForEach(Things.DestroyNow);
        copy.AllInChildren<LocalisedObject>(inactive: true).ForEach(Things.DestroyNow);
        // Has to happen before the workshop is destroyed, or the copy would go with it.
        copy.Placement.SetParent(holder);
        Things.Destroy(workshop);

        InlineLocalizer.Write(copy.InChildren<Label>(inactive: true), LifeChaptersLabel());
        // With the box at y -200 and 120 high, the copy lands at -200 - (120 + 30) = -350.
        copy.Require<UiRect>().AnchoredPosition = source.AnchoredPosition - new Vector2(0f, source.Size.Y + LifeChaptersGap);
        // Nothing has been cached yet, so the next call tries again.
        if (copy.InChildren<Button>(inactive: true) is not { } button)
        {
            Things.Destroy(copy);
            return null;
        }

        // Drops any click bindings that came with the copy of Retry; ChooseAsync adds the one for
        // leaving.
        button.Click = new BoundEvent();
        errorScreen.DressAsLeave(button);
        _lifeChaptersVisual = copy;
        return _lifeChaptersButton = button;
    }

    public sealed class ErrorScreen
    {
        public required SceneObject retry_Propnode;
        public required Label errorText_Label;
        public required Button retry_Button;

        /// <summary>A template whose colours, icon and type the button for leaving takes. Without one it looks like Retry.</summary>
        public Button? leaveLook;

        /// <summary>Shown for a lost connection.</summary>
        public List<SceneObject> whenOffline = [];

        /// <summary>Shown for every other failure.</summary>
        public List<SceneObject> whenOnline = [];

        public void UpdateText(string text) => InlineLocalizer.Write(errorText_Label, text);

        internal void DressAsLeave(Button button)
        {
            if (leaveLook == null)
            {
                return;
            }

            button.Name = leaveLook.Name;
            var models = leaveLook.Owner.AllInChildren<Graphic>(inactive: true);
            // Paired by position, stopping at the shorter list: with three graphics against two
            // models, the third keeps its look. The template's parts must therefore come in the
            // same order as those of Retry's button.
            foreach (var pair in button.Owner.AllInChildren<Graphic>(inactive: true).Zip(models))
            {
                pair.First.Colour = pair.Second.Colour;
                // A picture paired with a label takes only the colour.
                if (pair is (Picture picture, Picture model))
                {
                    picture.Sprite = model.Sprite;
                    picture.Face = model.Face;
                    picture.Lip = model.Lip;
                    picture.TopLine = model.TopLine;
                }
                else if (pair is (Label label, Label type))
                {
                    label.Style = type.Style;
                }
            }
        }

        /// <summary>
        /// Sets both lists each time, so nothing remains from an earlier failure. A part in both
        /// would follow whenOnline, which is applied last.
        /// </summary>
        internal void ShowCause(bool isOffline)
        {
            whenOffline.ForEach(part => part.SetActive(isOffline));
            whenOnline.ForEach(part => part.SetActive(!isOffline));
        }
    }

    /// <summary>
    /// Being a cancellation, it passes the download's failure filters unwrapped, and
    /// ChapterScreen.LoadLevel catches it as the player giving up.
    /// </summary>
    public sealed class LeftForLifeChaptersException() : OperationCanceledException("The player left the retry screen for Ruvo Rodidido.");
}
