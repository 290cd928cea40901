namespace Kestrum.Config;

/// <summary>A node that can tell, when the content is built, that the values written for it won't do.</summary>
public interface IPreBuildCheck
{
    /// <param name="error">Fails the build.</param>
    /// <param name="warning">Is only printed.</param>
    void CheckBeforeBuild(Action<string> error, Action<string> warning);
}
