namespace Engine.Objects;

/// <summary>Finds what data names by type and name: objects of the scenes, inactive ones too, and loaded assets.</summary>
public static class LoadedThings
{
    /// <summary>
    /// The type is given by simple or full name; a subtype fits as well, and "Thing" stands for any scene object or asset.
    /// </summary>
    public static Thing? Find(string typeName, string name)
    {
        var type = TypeRegistry.Find(typeName, typeof(Thing));
        if (type is null)
        {
            return null;
        }

        if (type == typeof(Thing))
        {
            return Find(nameof(SceneObject), name) ?? Find(nameof(Asset), name);
        }

        return typeof(Asset).IsAssignableFrom(type)
            ? Assets.Loaded.FirstOrDefault(asset => asset.Name == name && type.IsInstanceOfType(asset))
            : Finder.Named(name, inactive: true)
                .Select(item => type == typeof(SceneObject) ? item : (Thing?)item.Get(type))
                .FirstOrDefault(found => found != null);
    }
}
