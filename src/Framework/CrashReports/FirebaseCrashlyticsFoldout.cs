/*
 * Adds a tester foldout whose one button writes a log line and then calls CleanupFoldout.Crash.
 */
using Kestrum.TesterGui;

namespace Kestrum.Firebase;

public sealed class FirebaseCrashlyticsFoldout : ITesterGUIFoldout
{
    public string Name => "FirebaseCrashlytics";

    public void FillContent(IElementFactory factory) => factory.AddButton("Crash", () =>
    {
        Log.Info("FirebaseCrashlyticsFoldout :: CrashTest");
        CleanupFoldout.Crash();
    });
}
