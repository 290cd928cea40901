namespace Game.Content.Environments;

/// <summary>The children of a spawner's root are folders, and what is in them are places.</summary>
internal static class EnvironmentFolders
{
    /// <summary>Switches the places. The folders themselves belong to the day's timelines.</summary>
    public static void Show(SceneObject? root, bool show)
    {
        foreach (var folder in root.Alive()?.Placement.Children ?? [])
        {
            for (var i = folder.Children.Count - 1; i >= 0; i--)
            {
                folder.Children[i].Owner.SetActive(show);
            }
        }
    }
}
