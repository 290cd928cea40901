namespace Buildings;

/// <summary>
/// Brings the street's passers-by, traffic and skyline when it first opens, behind its cover, so that the main scene loads without them.
/// </summary>
public sealed class StreetLife : Component
{
    public ContentRef<SceneObject> template = new();

    protected override void OnWake() => BringAsync().Forget();

    private async Task BringAsync()
    {
        await Assets.PreloadAsync([template.Address]);
        LifeToken.ThrowIfCancellationRequested();
        var life = Assets.Require<SceneObject>(template.Address);
        await Frames.Next(LifeToken);
        Things.Clone(life, Placement);
    }
}
