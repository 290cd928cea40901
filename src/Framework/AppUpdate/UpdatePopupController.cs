using Engine.Hosting;
using Engine.Languages;
using Engine.Text;
using Engine.Ui.Widgets;

namespace Kestrum.AppUpdate;

/// <summary>The pop-up that sends the player to the store. The boot also uses it as a message box with one button.</summary>
public sealed class UpdatePopupController : Component
{
    public required Label messageText;
    public required Label titleText;
    public required Button updateButton;
    public required Button closeButton;

    private string? _updateButtonLabel;

    public bool IsPopupActive => Owner.ActiveSelf;

    /// <summary>The update button opens the store and leaves the pop-up open; a forced one can't be closed.</summary>
    public void Show(AppUpdateConfig config, bool isForce, Action? onClosed)
    {
        Open(Translate(config.title), Translate(config.message), () => Opener.Open(config.storeUrl), isForce ? null : Close);
        if (_updateButtonLabel is not null)
        {
            Caption()?.Text = _updateButtonLabel;
        }

        void Close()
        {
            onClosed?.Invoke();
            Owner.SetActive(false);
        }
    }

    public void ShowMessage(string title, string message, string buttonLabel, Action? onButton)
    {
        // Opened first: a localised caption writes itself when it is enabled.
        Open(title, message, Confirm, onClose: null);
        if (Caption() is { } caption)
        {
            _updateButtonLabel ??= caption.Text;
            caption.Text = buttonLabel;
        }

        void Confirm()
        {
            Owner.SetActive(false);
            onButton?.Invoke();
        }
    }

    private static string Translate(string? words) => StringTables.Translate("Update", words ?? "");

    private static void Bind(Button button, Action? action)
    {
        button.Click.RemoveAll();
        button.Owner.SetActive(action is not null);
        if (action is not null)
        {
            button.Click.Add(action);
        }
    }

    private Label? Caption() => updateButton.Owner.InChildren<Label>(inactive: true);

    private void Open(string? title, string? message, Action onUpdate, Action? onClose)
    {
        titleText.Text = title ?? "";
        messageText.Text = message ?? "";
        Bind(updateButton, onUpdate);
        Bind(closeButton, onClose);
        Owner.SetActive(true);
    }
}

/// <summary>The update check for a scene without a boot of its own. It has no remote values, so it never finds an update.</summary>
public sealed class UpdateBootstrap : Component
{
    public required UpdatePopupController popup;

    protected override void OnFirstFrame()
    {
        var manager =
            new AppUpdateManager(new FirebaseRemoteConfigService(null), new VantryAppInfoProvider(), new PlayerPrefsUpdateStateStore());
        if (manager.TryGetUpdate(out var config, out var isForce))
        {
            popup.Show(config, isForce, () => manager.MarkShown(config));
        }
    }
}
