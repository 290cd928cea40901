using Engine.Hosting;
using Engine.Plugins;
using Engine.Runtime;
using Game.Shell.Notifications;
using Kestrum.Notifications;

namespace Simulation.Plugins;

/// <summary>
/// The phone's notification centre. Like a phone it remembers the permission and what is scheduled while the game is closed.
/// Next result of a permission request: "deny", or "never" for a denial that can't be asked again; otherwise the player allows it.
/// </summary>
[PluginClass(NotificationCenter.ClassName)]
public sealed class SimulatedNotificationCenter : Plugin
{
    private const string MemoryName = "notifications";

    private readonly Memory _memory;
    private readonly string? _launchData;
    private readonly Dictionary<int, CancellationTokenSource> _timers = [];
    private PluginListener? _listener;

    public SimulatedNotificationCenter()
    {
        _memory = Phone.Memory.Read<Memory>(MemoryName) ?? new();
        _launchData = _memory.TappedData;
        _memory.TappedData = null;
    }

    /// <summary>Scheduled and shown ones.</summary>
    public IReadOnlyList<Notification> Notifications => _memory.Notifications;

    private bool IsAllowed => _memory.Permission == PostPermission.Allowed;

    public void Initialize(PluginListener listener) => _listener = listener;

    public void RegisterChannel(string id, string name, string description, int importance) => _memory.Channels[id] = name;

    /// <summary>Gives the id that the phone has assigned.</summary>
    public int SendNotification(
        string channel, string title, string text, string smallIcon, string largeIcon, string style, string data, DateTime fireTime)
    {
        if (!_memory.Channels.ContainsKey(channel))
        {
            throw new InvalidOperationException($"The channel \"{channel}\" is not registered.");
        }

        var notification = new Notification(++_memory.LastId, channel, title, text, data, fireTime.ToUniversalTime());
        _memory.Notifications.Add(notification);
        Remember();
        ShowWhenDueAsync(notification).Forget();
        return notification.Id;
    }

    public string CheckScheduledStatus(int id) => _memory.Notifications.Find(known => known.Id == id) switch
    {
        null => "Unavailable",
        var found => found.FireTimeUtc > GameClock.DeviceUtc ? "Scheduled" : "Delivered",
    };

    public void CancelNotification(int id)
    {
        _memory.Notifications.RemoveAll(notification => notification.Id == id);
        _timers.GetValueOrDefault(id)?.Cancel();
        Remember();
    }

    public void CancelAllNotifications()
    {
        _memory.Notifications.Clear();
        _timers.Values.ToList().ForEach(timer => timer.Cancel());
        Remember();
    }

    /// <summary>The data of the notification whose tap started the game; none after an ordinary start.</summary>
    public string? GetLastNotificationData() => _launchData;

    public int GetPermissionStatus() => (int)_memory.Permission;

    public void RequestPermission(string permission, PluginListener listener)
    {
        var outcome = _memory.Permission is PostPermission.Allowed or PostPermission.DeniedDontAskAgain
            ? _memory.Permission
            : Switches.TakeNextResult() switch
            {
                "deny" => PostPermission.Denied,
                "never" => PostPermission.DeniedDontAskAgain,
                _ => PostPermission.Allowed,
            };
        Answer(() =>
        {
            _memory.Permission = outcome;
            Remember();
            listener.Invoke(outcome == PostPermission.Allowed ? "onPermissionGranted" : "onPermissionDenied", permission);
        });
    }

    /// <summary>The player's visit to the settings allows notifications, unless the next result is "deny".</summary>
    public void OpenNotificationSettings()
    {
        _memory.Permission = Switches.TakeNextResult() == "deny" ? PostPermission.Blocked : PostPermission.Allowed;
        Remember();
        if (Switches.WaitsForPlayer)
        {
            // A desktop has no such page to leave for, so the visit is over at once.
            MainThread.Post(static () =>
            {
                GameHost.ReportPause(true);
                GameHost.ReportPause(false);
            });
        }
    }

    /// <summary>The player's part: the next start of the game comes from this notification.</summary>
    public void Tap(Notification notification)
    {
        _memory.TappedData = notification.Data;
        CancelNotification(notification.Id);
    }

    /// <summary>On the desktop if it can; else in the window, also when that is only restored after the time.</summary>
    private async Task ShowWhenDueAsync(Notification notification)
    {
        using var timer = new CancellationTokenSource();
        _timers[notification.Id] = timer;
        var delay = notification.FireTimeUtc - GameClock.DeviceUtc;
        var isOnDesktop = IsAllowed && await DesktopNotices.ShowAfterAsync(delay, notification.Title, notification.Text, timer.Token);
        await Frames.Next();
        await Frames.Until(() => IsDue() || timer.IsCancellationRequested);
        _timers.Remove(notification.Id);
        if (IsAllowed && IsDue() && !isOnDesktop)
        {
            ReminderBanner.Show(notification.Title, notification.Text);
        }

        if (IsAllowed && !timer.IsCancellationRequested)
        {
            _listener?.Invoke("onNotificationReceived", notification.Id, notification.Title, notification.Text, notification.Channel);
        }

        bool IsDue() => GameClock.DeviceUtc >= notification.FireTimeUtc;
    }

    private void Remember() => Phone.Memory.Write(MemoryName, _memory);

    public sealed record Notification(int Id, string Channel, string Title, string Text, string Data, DateTime FireTimeUtc);

    private sealed class Memory
    {
        public PostPermission Permission { get; set; }

        public int LastId { get; set; }

        public string? TappedData { get; set; }

        public Dictionary<string, string> Channels { get; set; } = [];

        public List<Notification> Notifications { get; set; } = [];
    }
}
