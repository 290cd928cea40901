namespace Game.Companion;

/// <summary>The scene only names the companion's templates, so that nothing of her is loaded before it is needed.</summary>
internal static class ChatTemplates
{
    /// <summary>None for an empty reference.</summary>
    public static SceneObject? Make(this ContentRef<SceneObject> reference, Placement parent) =>
        reference.HasKey ? Assets.Require<SceneObject>(reference.Address).CopyUnder(parent) : null;

    /// <summary>An active copy with the template's name.</summary>
    public static SceneObject CopyUnder(this SceneObject template, Placement? parent)
    {
        var copy = Things.Clone(template, parent);
        copy.Name = template.Name;
        copy.SetActive(true);
        return copy;
    }

    public static Label? LabelAt(this Component root, string path) => root.Placement.Find(path)?.Owner.Get<Label>();
}
