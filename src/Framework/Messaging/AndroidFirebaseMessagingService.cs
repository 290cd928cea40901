using Engine.Plugins;
using Kestrum.Sdks;

namespace Kestrum.Firebase;

[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseMessagingService : CoreService, IFirebaseMessagingService
{
    public const string JavaClass = "com.ostrel.plugins.firebase.messaging.QXFirebaseMessagingService";

    private const string Name = nameof(AndroidFirebaseMessagingService);

    private readonly OptionalSdk _sdk = new(JavaClass, "push messages");
    private readonly AndroidFirebaseMessagingNativeProxy _proxy = new();

    public event Action<Dictionary<string, string>?>? MessageReceived
    {
        add => _proxy.MessageReceived += value;
        remove => _proxy.MessageReceived -= value;
    }

    public event Action<string>? TokenReceived
    {
        add => _proxy.TokenReceived += value;
        remove => _proxy.TokenReceived -= value;
    }

    public event Action? InitializationSucceeded
    {
        add => _proxy.InitializationSucceeded += value;
        remove => _proxy.InitializationSucceeded -= value;
    }

    /// <summary>No token came.</summary>
    public event Action? InitializationFailed
    {
        add => _proxy.InitializationFailed += value;
        remove => _proxy.InitializationFailed -= value;
    }

    public Dictionary<string, string>? LastMessageData { get; private set; } = [];

    public string? PushToken { get; private set; }

    public void ClearMessages()
    {
        Log.InfoFormat("{0}::ClearNotifications", Name);
        _sdk.Call("clearNotifications");
    }

    public void FetchMessages()
    {
        Log.InfoFormat("{0}::FetchMessages", Name);
        ProcessIntentExtras();
    }

    public void ManualRegisterNotification()
    {
        Log.InfoFormat("{0}::ManualRegisterNotification", Name);
        _sdk.Call("manualRegisterNotification");
    }

    protected override void Initialize()
    {
        Log.InfoFormat("{0}::Initialize", Name);

        // Before the plug-in is asked, since its thread may answer at any moment.
        _proxy.TokenReceived += KeepToken;
        _proxy.MessageReceived += KeepMessage;
        _sdk.Call("setProxy", PluginHost.Listener("com.ostrel.plugins.firebase.messaging.JavaNativeProxy", _proxy));
        _sdk.Call("fetchToken");
        _sdk.Expect("a token for push messages", () => PushToken is not null);
        ProcessIntentExtras();
    }

    protected override void Deinitialize()
    {
        _proxy.TokenReceived -= KeepToken;
        _proxy.MessageReceived -= KeepMessage;
    }

    private void KeepToken(string token) => PushToken = token;

    private void KeepMessage(Dictionary<string, string>? data) => LastMessageData = data;

    private void ProcessIntentExtras()
    {
        Log.InfoFormat("{0}::ProcessIntentExtras", Name);
        _proxy.ReportOpenedMessage(_sdk.Try(() => CurrentActivity.Get().Call<IReadOnlyDictionary<string, string?>>("getIntentExtras")));
    }
}
