namespace Engine.Content;

/// <summary>A scene whose content is on the device and decoded.</summary>
public sealed class LoadedScene
{
    private readonly SceneMode _mode;
    private readonly ContentHandle _handle;
    private Task? _activation;

    internal LoadedScene(string address, SceneMode mode, ContentHandle handle) => (Address, _mode, _handle) = (address, mode, handle);

    public string Address { get; }

    /// <summary>None until it is activated.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>Switches at the end of a frame. When that fails, the running scene stays and the task throws.</summary>
    public Task ActivateAsync() => _activation ??= SwitchAsync();

    private async Task SwitchAsync()
    {
        var operation = Scenes.LoadAsync(Address, _mode) ?? throw new InvalidKeyException(Address);
        await operation.Task;
        Scene = operation.Scene ?? throw new AssetException($"The scene \"{Address}\" can't be opened.", operation.Error);
        Scenes.Unloaded += ReleaseWithScene;
    }

    private void ReleaseWithScene(Scene unloaded)
    {
        if (unloaded == Scene)
        {
            Scenes.Unloaded -= ReleaseWithScene;
            _handle.Release();
        }
    }
}
