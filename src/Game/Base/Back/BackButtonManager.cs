using Game.Base.Sound;

namespace Game.Base.Back;

/// <summary>
/// The back key closes what was opened last. A screen registers its close action when it opens, and that action takes itself
/// off again. With nothing to close, the key asks whether to quit.
/// </summary>
public sealed class BackButtonManager : Component
{
    /// <summary>Keep it below this object, which outlives scenes.</summary>
    public SceneObject? QuitGamePanel;

    private readonly List<BackRequest> backStack = [];

    /// <summary>Gives the new depth.</summary>
    public static event Action<int>? OnStackChanged
    {
        add => Session.State<Listeners>().StackChanged += value;
        remove => Session.State<Listeners>().StackChanged -= value;
    }

    public static BackButtonManager? Instance => Singleton.Of<BackButtonManager>();

    public int OpenCount => backStack.Count;

    /// <summary>Whether any screen is open over the one that the scene began with.</summary>
    public static bool IsAnyOpen => Instance is { OpenCount: > 0 };

    /// <summary>For inspection, top first.</summary>
    public IReadOnlyList<string> debugStack => [.. backStack.Select(request => request.ToString()).Reverse()];

    public void PlayClick() => UiClickFeedback.Click();

    public void Register(Action? closeAction)
    {
        backStack.Add(new BackRequest(closeAction));
        ReportDepth();
    }

    /// <summary>Takes off the top entry, whoever's it is.</summary>
    public void UnRegisterLastItem() => RemoveAt(backStack.Count - 1);

    /// <summary>Takes off the topmost entry with this action, wherever it lies.</summary>
    public void UnRegister(Action? closeAction) => RemoveAt(closeAction is null ? -1 : backStack.LastIndexOf(new BackRequest(closeAction)));

    public void Clear()
    {
        backStack.Clear();
        ReportDepth();
    }

    public void CloseUsingEscape()
    {
        if (backStack is [.., var top])
        {
            top.CloseAction?.Invoke();
        }
        else
        {
            ShowQuitGamePanel();
        }
    }

    public void ShowQuitGamePanel()
    {
        if (QuitGamePanel == null)
        {
            EngineLog.Warning(
                "[BackButtonManager] QuitGamePanel is missing -- cannot show the quit prompt. If it is not a child of this object, it was destroyed with its scene.");
            return;
        }

        QuitGamePanel.SetActive(true);
        Register(CloseQuitGame);
        PlayClick();
    }

    /// <summary>Takes off its own entry: the game goes on under the prompt, and may have opened a screen since.</summary>
    public void CloseQuitGame()
    {
        QuitGamePanel.Alive()?.SetActive(false);
        UnRegister(CloseQuitGame);
        PlayClick();
    }

    public void QuitGameNow()
    {
        GameHost.Quit();
        PlayClick();
    }

    protected override void OnWake() => Singleton.ClaimForGood(this);

    protected override void OnFrame()
    {
        if (!EscapeKey.GoesBack)
        {
            return;
        }

        // The prompt is drawn over everything, so it is what the player means, also when a screen has opened under it.
        if (QuitGamePanel.Alive() is { ActiveSelf: true })
        {
            CloseQuitGame();
        }
        else if (backStack.Contains(new BackRequest(StandsOverTheGame.AskToQuit)))
        {
            // Whatever has opened since then lies out of sight.
            ShowQuitGamePanel();
        }
        else
        {
            CloseUsingEscape();
        }
    }

    private void RemoveAt(int index)
    {
        if (index >= 0)
        {
            backStack.RemoveAt(index);
            ReportDepth();
        }
    }

    private void ReportDepth() => Session.State<Listeners>().StackChanged?.Invoke(OpenCount);

    private sealed record BackRequest(Action? CloseAction)
    {
        public override string ToString() => $"{CloseAction?.Method.DeclaringType?.Name}.{CloseAction?.Method.Name}";
    }

    private sealed class Listeners
    {
        public Action<int>? StackChanged;
    }
}
