/*
 * Runs two endless animations, a ring wave and a speech bubble, and decides when they rest. A
 * click, a closed chat, a change in the back stack, the day's end and enabling all lead to
 * RefreshAnimations, which plays both or stops both. The tween chains are built on first play and
 * reused. The line shown last is session state, which a locale change uses to rewrite it in the
 * new language.
 */
using Game.Base.Back;
using Game.Companion.Gate;
using Game.Cutscenes;
using Game.DayPlay.DayEnd;

namespace Game.Companion.Home;

/// <summary>The home screen's chat button: a pulsing ring and a bubble of short lines, which rest while anything is open.</summary>
public sealed class ChatBotButtonContent : Component
{
    /// <summary>
    /// The position is part of the text key: index 0 goes with chatbot_btn_line_1. Moving a line
    /// here pairs it with another line's translation.
    /// </summary>
    private static readonly string[] RivirLines =
    [
        "Hey, partner!", "Missed you!", "Got a minute?", "Let's talk!", "Talk to me!",
        "Need advice?", "How's business?", "I'm waiting...", "Come chat!", "Any news?",
    ];

    public required Button chatbot_button;
    public required SceneObject rivirMessage_obj;
    public required Label rivirMessage_text;
    public required Label status_message_text;
    public required Picture ring_image;
    public Picture? status_image;
    public float waveDuration = 1.2f;
    public float wavePause = 0.5f;
    public float waveMaxScale = 1.4f;
    public float waveFadeIn = 0.25f;
    public float messageInterval = 4f;
    public float bubbleSize = 1.3f;

    private Vector3 _bubbleRest;
    private bool _chatOpen;
    private Tween? _wave;
    private Tween? _bubble;

    /// <summary>
    /// Minus one until a line has been drawn; WriteLine must not run before that, as it indexes
    /// RivirLines with it.
    /// </summary>
    private static int LastLine { get => Session.State<Shown>().Line; set => Session.State<Shown>().Line = value; }

    public void OnChatButtonClicked() => SetChatOpen(true);

    public void OnChatClosed() => SetChatOpen(false);

    public void RefreshAnimations()
    {
        if (!IsLive || _chatOpen || BackButtonManager.IsAnyOpen)
        {
            StopWave();
            StopBubble();
        }
        else
        {
            PlayWave();
            PlayBubble();
        }
    }

    public void RefreshStatusText() => ChatTexts.Write(status_message_text, ChatTexts.Localized("chatbot_btn_online", "Online"));

    public void PlayWave()
    {
        var ring = ring_image.Placement;
        // Sizes, times and the ring's opacity are read once, when the chain is built, so the ring
        // must then have its resting opacity. With the defaults a round takes 1.2 + 0.5 + 0.25 =
        // 1.95 seconds; the scale jumps back to 1 while the ring is invisible.
        _wave ??= Loop(Tweens.Chain()
            .Then(ring.TweenScale(waveMaxScale, waveDuration).Ease(Ease.OutQuad))
            .Beside(ring_image.TweenOpacity(0f, waveDuration).Ease(Ease.InQuad))
            .Gap(wavePause)
            .Then(ring.TweenScale(1f, 0f))
            .Then(ring_image.TweenOpacity(ring_image.Alpha, waveFadeIn)));
        if (!_wave.IsPlaying)
        {
            _wave.Restart();
        }
    }

    public void StopWave() => _wave?.GoTo(0f);

    public void PlayBubble()
    {
        rivirMessage_obj.SetActive(true);
        // A refresh during play keeps the current line and motion; a resting bubble gets a new
        // line and grows from zero.
        if (_bubble is { IsPlaying: true })
        {
            return;
        }

        SetRandomLine();
        var bubble = rivirMessage_obj.Placement;
        bubble.LocalScale = Vector3.Zero;
        // The chain ends by drawing the next line while the bubble is at scale 0, so the words
        // don't change in sight.
        _bubble ??= Loop(Tweens.Chain()
            .Then(bubble.TweenScale(_bubbleRest, 0.35f).Ease(Ease.OutBack))
            .Gap(messageInterval)
            .Then(bubble.TweenScale(0f, 0.2f).Ease(Ease.InBack))
            .Call(SetRandomLine));
        _bubble.Restart();
    }

    public void StopBubble() => _bubble?.Pause();

    /// <summary>Never the same twice in a row.</summary>
    public void SetRandomLine()
    {
        var line = Chance.Range(0, RivirLines.Length);
        // A repeat moves on by one: drawing 9 after 9 gives (9 + 1) % 10 = 0.
        LastLine = line == LastLine ? (line + 1) % RivirLines.Length : line;
        WriteLine();
    }

    protected override void OnWake()
    {
        // Subscribed until destruction, not just while enabled: OnDayStart switches the object
        // off, and OnDayComplete has to reach it to switch it on again.
        DayCompleteHandler.OnDayComplete += OnDayComplete;
        CutSceneEventHandler.OnDayStart += OnDayStart;
        BackButtonManager.OnStackChanged += OnStackChanged;
        Locales.SelectedChanged += OnLocaleChanged;

        var authored = rivirMessage_obj.Placement.LocalScale;
        // An authored X scale near zero can't serve as a resting size, so (-1, 1, 1) takes its
        // place and gives (-1.3, 1.3, 1.3) at the default bubbleSize.
        _bubbleRest = bubbleSize * (MathF.Abs(authored.X) < 0.0001f ? new Vector3(-1f, 1f, 1f) : authored);
        RefreshStatusText();
        ChatBotTapSound.AddTo(chatbot_button);
        chatbot_button.Click.Add(OnChatButtonClicked);
        ring_image.CatchesPointer = false;
        ring_image.Owner.GetOrAdd<Canvas>();
    }

    protected override void OnEnabled() => SetChatOpen(false);

    protected override void OnDisabled() => RefreshAnimations();

    protected override void OnDestroyed()
    {
        DayCompleteHandler.OnDayComplete -= OnDayComplete;
        CutSceneEventHandler.OnDayStart -= OnDayStart;
        BackButtonManager.OnStackChanged -= OnStackChanged;
        Locales.SelectedChanged -= OnLocaleChanged;
    }

    private Tween Loop(Tween chain) => chain.Loops(Tween.Forever).Clock(ClockKind.Real).Keep().LiveWith(this);

    private void SetChatOpen(bool isOpen)
    {
        _chatOpen = isOpen;
        RefreshAnimations();
    }

    private void OnStackChanged(int depth) => RefreshAnimations();

    private void OnDayStart() => Owner.SetActive(false);

    private void OnDayComplete()
    {
        Owner.SetActive(true);
        RefreshAnimations();
    }

    private void OnLocaleChanged(Locale locale)
    {
        RefreshStatusText();
        if (LastLine >= 0)
        {
            WriteLine();
        }
    }

    private void WriteLine() =>
        ChatTexts.Write(rivirMessage_text, ChatTexts.Localized(Invariant($"chatbot_btn_line_{LastLine + 1}"), RivirLines[LastLine]));

    private sealed class Shown
    {
        public int Line = -1;
    }
}
