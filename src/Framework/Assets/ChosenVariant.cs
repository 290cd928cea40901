namespace Kestrum.Assets;

/// <summary>One variant of a configured resource, with the places where it may be found.</summary>
internal sealed record ChosenVariant(AssetsConfigNode Node, AssetsResource Resource, AssetsResourceVariant Variant)
{
    public string CachePath => AssetsUtility.GetVariantCachePath(Resource, Variant);

    public string Url => AssetsUtility.CombineUri(
        Variant.customServerConfig?.url is { Length: > 0 } own ? own : Node.serverConfig?.url, Variant.serverRelativePath);

    public bool IsCached => Cache.IsCachedVersionUpToDate(CachePath, Variant.requiredVersion);

    /// <summary>Without a variant's name, the first of the resource's own that is among the defaults.</summary>
    public static ChosenVariant Find(AssetsConfigNode node, string resourceName, string? variantName, List<string> defaults)
    {
        var resource = node.resources?.Find(resource => resource?.identifier == resourceName)
            ?? throw new ArgumentException($"Could not find resource named \"{resourceName}\" in Assets config.");
        var variants = resource.GetVariants();
        var variant = variantName is null
            ? variants.FirstOrDefault(variant => !resource.HasVariants || defaults.Contains(variant.identifier ?? ""))
            : variants.FirstOrDefault(variant => (variant.identifier ?? "") == variantName);
        return variant is not null ? new(node, resource, variant) : throw new ArgumentException(variantName is null
            ? $"Resource with identifier \"{resourceName}\" contains at least one variant. "
                + "None from default variants were found. Use GetVariant with variantName instead."
            : $"Variant with identifier \"{variantName}\" does not exist in \"{resourceName}\" resource.");
    }

    /// <summary>Earlier builds kept a file under its path on the server. Whether one was there, and is now in its place.</summary>
    public bool AdoptLegacyFile()
    {
        var legacy = AssetsUtility.GetFilePathInCache(Variant.serverRelativePath);
        if (legacy == CachePath || !Cache.IsCachedVersionUpToDate(legacy, Variant.requiredVersion))
        {
            return false;
        }

        Log.Info($"Moving resource {this} to the new path...");
        Cache.DeleteFile(Cache.WithExtension(CachePath), deleteEmptyParentDirectories: false);
        Cache.MoveFile(legacy, CachePath);
        return true;
    }

    /// <summary>As the log names it.</summary>
    public override string ToString() =>
        $"\"{Resource.identifier}\"" + (string.IsNullOrEmpty(Variant.identifier) ? "" : $" variant \"{Variant.identifier}\"");
}
