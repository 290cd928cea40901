/*
 * Adds a tester button that sends one event with a float, a string and an int; without an
 * IFirebaseService it only writes the log line.
 */
using Kestrum.TesterGui;

namespace Kestrum.Firebase;

public sealed class FirebaseSDKFoldout : ITesterGUIFoldout
{
    public string Name => "FirebaseSDK";

    public void FillContent(IElementFactory factory) => factory.AddButton("Test Event", static () =>
    {
        Log.Info("FirebaseSDKFoldout :: Test Event");
        var parameters = new Dictionary<string, object?> { ["keyA"] = 1f, ["keyB"] = "val2", ["keyC"] = 15 };
        Core.GetService<IFirebaseService>()?.LogEvent("testEvent", parameters);
    });
}
