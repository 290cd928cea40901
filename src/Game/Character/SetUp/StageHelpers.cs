namespace Game.Character.SetUp;

/// <summary>
/// Takes a 3D set that comes with a screen out of the canvas, whose units are pixels, and stands it at the world's origin.
/// </summary>
public sealed class StandsInWorld : Component
{
    protected override void OnFirstFrame() => Placement.SetParent(null);
}

/// <summary>Keeps someone facing the same way while what he stands on turns.</summary>
public sealed class KeepsHeading : Component
{
    /// <summary>Degrees about the upright; 180 faces the audience.</summary>
    public float heading = 180f;

    protected override void OnLateFrame() => Placement.Euler = new Vector3(0f, heading, 0f);
}

/// <summary>Marks the objects that stand for the chosen hero. It does nothing by itself.</summary>
public sealed class ToggleSelectedCharacter : Component;

/// <summary>Lets a camera's view end just behind a sheet's top edge, so that the sheet hides nobody's feet in a low window.</summary>
[Needs(typeof(Camera))]
public sealed class ViewAboveSheet : Component
{
    public required UiRect sheet;

    /// <summary>How far the view goes on behind the sheet, in the sheet's units: enough for its round corners.</summary>
    public float overlap;

    protected override void OnLateFrame()
    {
        if (sheet.Parent.Alive() is { Size.Y: > 0f and var height })
        {
            var bottom = (sheet.OffsetMax.Y - overlap) / height;
            Owner.Require<Camera>().Viewport = new Rect(0f, bottom, 1f, 1f - bottom);
        }
    }
}
