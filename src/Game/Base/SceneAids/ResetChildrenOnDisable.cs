namespace Game.Base.SceneAids;

/// <summary>When switched off, puts the children back where they stood in the world at its first frame.</summary>
public sealed class ResetChildrenOnDisable : Component
{
    private List<ChildInfo> children = [];

    protected override void OnFirstFrame() =>
        children = [.. Placement.Children.Select(child => new ChildInfo(child, child.Position, child.Rotation))];

    protected override void OnDisabled()
    {
        foreach (var child in children.Where(child => child.transform != null))
        {
            child.transform.Position = child.returnPos;
            child.transform.Rotation = child.returnRot;
        }
    }

    private readonly record struct ChildInfo(Placement transform, Vector3 returnPos, Quaternion returnRot);
}
