namespace Game.Accounts.Screens;

/// <summary>
/// What the cloud is doing, at the top of the screen: a status while it works, and now and then a sentence that stays long enough to
/// be read. Neither takes a tap. It is built when it first has something to show.
/// </summary>
public sealed class SavingAnimation : Component
{
    private const float NewsSeconds = 6f;

    public ContentRef<SceneObject> view = new();

    /// <summary>Real seconds for which the last status stays.</summary>
    public float endAnimationLength = 0.085f;

    public LocalisedText updating_server_data_localize = LocalisedText.Empty;
    public LocalisedText updating_server_data_updated_localize = LocalisedText.Empty;
    public LocalisedText fetching_data_from_server_localize = LocalisedText.Empty;
    public LocalisedText restore_data_completed_localize = LocalisedText.Empty;
    public LocalisedText saving_data_localize = LocalisedText.Empty;
    public LocalisedText saving_complete_localize = LocalisedText.Empty;
    public LocalisedText saving_fail_localize = LocalisedText.Empty;
    public LocalisedText checking_localize = LocalisedText.Empty;

    private SavingView? _view;

    /// <summary>From a show until the next hide.</summary>
    public bool IsBusy { get; private set; }

    public string Status { get; private set; } = "";

    private SavingView View
    {
        get
        {
            if (_view == null)
            {
                _view = Things.Clone(Assets.Require<SceneObject>(view.Address), Placement).Require<SavingView>();
            }

            return _view;
        }
    }

    public void ShowAnimation()
    {
        IsBusy = true;
        View.status.Show(Status);
    }

    public void HideAnimation() => HideAnimation(after: 0f);

    /// <summary>Gives the last status more time. A show meanwhile cancels the hide.</summary>
    public void HideAnimation(float after)
    {
        IsBusy = false;
        _view.Alive()?.status.Hide(after + endAnimationLength);
    }

    public void UpdateStatus(LocalisedText text) => UpdateStatus(text.Get());

    public void UpdateStatus(string text)
    {
        Status = text;
        _view.Alive()?.status.Write(text);
    }

    /// <summary>One of the <see cref="AccountNews"/>, in place of the last.</summary>
    public void Tell(LocalisedText news, params ReadOnlySpan<object?> arguments) => Tell(news.Get(arguments));

    public void Tell(string news)
    {
        View.news.Show(news);
        View.news.Hide(NewsSeconds);
    }
}

/// <summary>The root of its template.</summary>
public sealed class SavingView : Component
{
    public required FadingNote status;
    public required FadingNote news;
}
