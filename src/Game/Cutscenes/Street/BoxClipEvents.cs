namespace Buildings;

/// <summary>Beside an animator: passes on the moments at which its clips let go of a box, and take hold of one.</summary>
public sealed class BoxClipEvents : Component
{
    public required Day02PackageInteractionController package;

    public void OnBoxGive() => package.OnHandOverPackage();

    public void OnBoxReceive() => package.OnDeliverPackage();
}
