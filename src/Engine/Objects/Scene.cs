namespace Engine.Objects;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name, int number) => (Name, Number) = (name, number);

    /// <summary>The last part of its address.</summary>
    public string Name { get; }

    /// <summary>0 for the boot scene, 1 for the main scene, −1 for any other.</summary>
    public int Number { get; }

    public bool IsLoaded { get; internal set; } = true;

    /// <summary>A copy, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList.ConvertAll(root => root.Owner);

    internal List<Placement> RootList { get; } = [];
}
