namespace Engine.Ui.Painting;

/// <summary>Switches its object off when it wakes without a sprite, so that a template's icon takes no room unless one is named.</summary>
[Needs(typeof(Picture))]
public sealed class OptionalPicture : Component
{
    protected internal override void OnWake() => Owner.ActiveSelf = Owner.Require<Picture>().Sprite != null;
}
