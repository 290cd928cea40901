namespace Game.Minigames.Rides.Looks;

/// <summary>
/// Shows a ride's hazard, if it has one, and lets the hint speak of it. It lies in the route bar, and comes and goes with it.
/// </summary>
public sealed class HazardGauge : Component
{
    private static readonly Colour Calm = Colour.FromHex("#5CE6A0");
    private static readonly Colour Uneasy = Colour.FromHex("#FFD166");
    private static readonly Colour Alarmed = Colour.FromHex("#FF4A3D");

    public required DelivaryMinigameController rides;
    public required SceneObject plate;
    public required LocalisedLabel caption;
    public required Picture fill;
    public required LocalisedLabel hint;
    public required LocalisedText usualHint;

    protected override void OnEnabled()
    {
        var hazard = rides.Hazard.Alive();
        plate.SetActive(hazard != null);
        hint.Text = hazard?.hint ?? usualHint;
        caption.Text = hazard?.caption ?? LocalisedText.Empty;
    }

    protected override void OnLateFrame()
    {
        if (rides.Hazard.Alive() is { } hazard)
        {
            fill.FillAmount = hazard.Level;
            fill.Colour = hazard.WarnsOfRiding ? Alarmed : hazard.Level > 0.45f ? Uneasy : Calm;
            plate.Placement.LocalScale = new Vector3(hazard.WarnsOfRiding ? 1.06f + (0.04f * MathF.Sin((float)GameClock.Now * 24f)) : 1f);
        }
    }
}
