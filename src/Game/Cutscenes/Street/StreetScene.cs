using Game.Shell;

namespace Buildings;

/// <summary>
/// What one day adds to the walking street: its light, the hero's company and load, and a timeline that follows the conversation.
/// </summary>
[RunOrder(AfterTheHero)]
public sealed class StreetScene : Component
{
    private const int AfterTheHero = 100;

    /// <summary>Its object is shown, and it plays, for as long as the street is open.</summary>
    public required TimelineDirector director;

    /// <summary>Keeps level with the hero along the pavement, also while he is in a shop: the mark for companions and shots.</summary>
    public required Placement pace;

    private WalkingSimulator? _street;

    protected override void OnEnabled()
    {
        _street = ScriptRegistry.Instance?.walkingSimulator;
        _street.Alive()?.OnInitialized += Begin;
        _street.Alive()?.Closed += End;
    }

    protected override void OnFrame()
    {
        if (director.Owner.ActiveSelf && _street != null)
        {
            pace.Position = Vector3.UnitX * _street.player.Placement.Position.X;
        }
    }

    protected override void OnDisabled()
    {
        if (director.Owner.ActiveSelf)
        {
            _street.Alive()?.Close();
        }

        _street.Alive()?.OnInitialized -= Begin;
        _street.Alive()?.Closed -= End;
    }

    private void Begin()
    {
        director.Owner.SetActive(true);
        director.Time = 0;
        director.Play();
        director.Owner.InChildren<VirtualCamera>()?.MakeLive(0f);
    }

    private void End() => director.Owner.SetActive(false);
}
