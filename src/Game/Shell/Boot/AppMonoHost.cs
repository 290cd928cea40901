namespace Game.Shell.Boot;

/// <summary>Lets <see cref="App"/>, which is in no scene, hear of pauses.</summary>
public sealed class AppMonoHost : Component
{
    protected override void OnPaused(bool paused) => App.GetInstance()?.OnApplicationPause(paused);
}
