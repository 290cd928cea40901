namespace ContentBuild.Frame;

public enum BuildPhase
{
    /// <summary>Sources are written from other sources, and added to them.</summary>
    Author,

    /// <summary>Sources are claimed and turned into other files. What nobody claims is copied afterwards.</summary>
    Convert,

    /// <summary>All assets are known. Steps here add files that are derived from them.</summary>
    Derive,

    Check,

    /// <summary>Assets move into bundles; the rest is packaged.</summary>
    Bundle,
}

/// <summary>A part of the content build. Every subclass in this project is found and run: by phase, then by name.</summary>
public abstract class BuildStep
{
    public virtual BuildPhase Phase => BuildPhase.Convert;

    /// <summary>Called in every build, so whatever takes time belongs in <see cref="Build.Job"/>.</summary>
    public abstract void Run(Build build);
}
