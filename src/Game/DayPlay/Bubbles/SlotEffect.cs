namespace Game.DayPlay.Bubbles;

/// <summary>A reel that spins, stops on one of three texts by chance, and shrinks away.</summary>
public sealed class SlotEffect : Component
{
    private const float TurnLength = 700f;
    private const float TurnSeconds = 0.3f;
    private const int Turns = 5;

    private static readonly float[] Stops = [-168f, -377f, -586f];

    public required UiRect content;

    /// <summary>One for each stop.</summary>
    public List<SceneObject> textEffects = [];

    /// <summary>Raised with the stop as soon as it is drawn.</summary>
    public BoundEvent<int> onStopSpin = new();

    public int randomIndex { get; private set; }

    public void Spin() => content.TweenAnchoredY(-TurnLength, TurnSeconds).Loops(Turns).OnComplete(OnStopSpin);

    public void OnStopSpin()
    {
        randomIndex = Chance.Range(0, Stops.Length);
        content.AnchoredPosition = Vector2.Zero;
        content.TweenAnchoredY(Stops[randomIndex], TurnSeconds);
        textEffects[randomIndex].Placement.PunchScale(new Vector3(0.12f), 0.3f).Delay(0.25f)
            .OnComplete(() => Placement.TweenScale(0f, 0.25f).Ease(Ease.InBack));
        onStopSpin.Invoke(randomIndex);
    }
}
