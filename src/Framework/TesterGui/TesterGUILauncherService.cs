/*
 * Watches the pointer on each host update and asks the ITesterGUIService to show the overlay once
 * a CornerGesture completes. Initialize runs Install at once if Core is up, otherwise when Core
 * reports success. InstallAsync then awaits the remote configuration and, if the overlay is
 * enabled and the sequence is long enough, makes the gesture and subscribes OnUpdate. Deinitialize
 * undoes all of this.
 */
using Engine.Hosting;
using Kestrum.Vantry;
using DeviceInput = Engine.Inputs.Input;

namespace Kestrum.TesterGui;

/// <summary>Opens the overlay when one drag passes through the configured corners of the screen.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IFramewrightHostService), typeof(ITesterGUIService))]
public sealed class TesterGUILauncherService : CoreService
{
    private const int ShortestSequence = 3;

    private CornerGesture? _gesture;
    private bool _isStopped;

    /// <summary>Whether the gesture is being watched for.</summary>
    public bool IsInstalled => _gesture is not null;

    public void ShowTesterGUI() => Core.GetService<ITesterGUIService>()?.Show();

    public void HideTesterGUI() => Core.GetService<ITesterGUIService>()?.Hide();

    public void ToggleTesterGUI()
    {
        if (TesterGUIDocumentHandler.isVisible)
        {
            HideTesterGUI();
        }
        else
        {
            ShowTesterGUI();
        }
    }

    protected override void Initialize()
    {
        _isStopped = false;
        if (Core.IsInitialized)
        {
            Install();
        }
        else
        {
            Core.InitializationSucceeded += Install;
        }
    }

    protected override void Deinitialize()
    {
        // An InstallAsync that is still awaiting the configuration reads this flag when it
        // resumes, and returns instead of subscribing a stopped service.
        _isStopped = true;
        _gesture = null;
        Core.InitializationSucceeded -= Install;
        Core.FramewrightHost?.Update -= OnUpdate;
    }

    private void Install()
    {
        // Keeps a later success from installing again. After the direct call from Initialize there
        // is nothing to remove, which does no harm.
        Core.InitializationSucceeded -= Install;
        InstallAsync().Forget();
    }

    private async Task InstallAsync()
    {
        try
        {
            var node = TesterGUIConfigNode.Current;
            if (await node.UpdateRemoteConfigAsync() == RemoteFlagState.Disabled || _isStopped)
            {
                return;
            }

            // A missing sequence fails this pattern just as one of two corners does; three corners
            // pass.
            if (node.launcherConfiguration.sequence is not { Count: >= ShortestSequence } sequence)
            {
                Log.InfoFormat("[{0}] Not starting, sequence too short", nameof(TesterGUILauncherService));
            }
            else if (!node.generalConfiguration.disableTesterGUI && !IsInstalled)
            {
                _gesture = new CornerGesture([.. sequence], node.launcherConfiguration.cornerSize);
                Core.FramewrightHost?.Update += OnUpdate;
            }
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[TesterGUI] Failed to initialize launcher service: {0}", failure);
        }
    }

    // The mouse is also the first touch, so this serves both.
    private void OnUpdate()
    {
        if (DeviceInput.PrimaryDown)
        {
            // A new press drops the progress of the last drag, so corners from two separate drags
            // can't add up to one sequence.
            _gesture?.Reset();
        }
        else if (DeviceInput.PrimaryHeld && _gesture?.Track(DeviceInput.PointerPosition / Screen.Size) == true)
        {
            ShowTesterGUI();
        }
    }
}
