using System.Text;
using Engine.Storage;
using Kestrum.Serialization.Json;
using Kestrum.Utility;
using static Kestrum.Config.ConfigTools;

namespace Kestrum.Config;

/// <summary>The permanent patch on the device: its text, the patch that undoes it, and two preferences that vouch for both files.</summary>
internal static class StoredPatch
{
    private const string DraftSuffix = ".new";
    private const string SuspectKey = "Core_SuspectPatchId";
    private const string FailedStartsKey = "Core_SuspectPatchFailures";

    /// <summary>One failed start may have had another reason.</summary>
    private const int FailedStartsToBlame = 2;

    public static bool IsInForce => Exists && Preferences.GetString(PatchedConfigHashKey) == GetConfigHash();

    private static bool Exists => FileUtility.FileExists(LastPatchFilename, ConfigTargetDirectory);

    public static bool Is(string id) => Preferences.GetString(LastPatchIdKey) == id && Exists;

    /// <summary>The patch to lay over a fresh configuration. One for another package, or a damaged one, is dropped.</summary>
    public static PropertyTree? Restore()
    {
        if (!Exists)
        {
            return null;
        }

        var patch = IsInForce ? Read(LastPatchFilename) : null;
        if (patch is null)
        {
            Preferences.SetString(PatchedConfigHashKey, "");
            Delete();
        }
        else
        {
            // The preferences reach the disk after the files, so a kill in between leaves them naming the patch before.
            Preferences.SetString(LastPatchIdKey, GetChecksum(FileUtility.ReadTextFile(LastPatchFilename, ConfigTargetDirectory) ?? ""));
        }

        return patch;
    }

    /// <summary>Whether this package keeps failing to start under that patch. Stored again, it would fail every launch.</summary>
    public static bool IsSuspect(string id) => FailedStartsUnder(id) >= FailedStartsToBlame;

    /// <summary>A start has succeeded, so the patch in force was not to blame for an earlier failure.</summary>
    public static void Acquit()
    {
        if (FailedStartsUnder(Preferences.GetString(LastPatchIdKey)) > 0)
        {
            Preferences.DeleteKey(SuspectKey);
            Preferences.DeleteKey(FailedStartsKey);
        }
    }

    /// <summary>Drops the patch in force and counts a failed start against it. False when there is none, or it can't be deleted.</summary>
    public static bool SetAside()
    {
        if (!IsInForce)
        {
            return false;
        }

        var id = Preferences.GetString(LastPatchIdKey);
        Preferences.SetInt(FailedStartsKey, FailedStartsUnder(id) + 1);
        Preferences.SetString(SuspectKey, WithPackage(id));
        EngineLog.Guard(Delete);
        Preferences.Flush();
        return !Exists;
    }

    public static PropertyTree? ReadCounter() => Read(LastCounterPatchFilename);

    /// <summary>A failed write leaves the stored patch as it was; the preferences change only after both files have.</summary>
    public static bool TrySave(string id, string patchText, string counterText)
    {
        var (patch, counter) = (PathOf(LastPatchFilename), PathOf(LastCounterPatchFilename));
        var (patchDraft, counterDraft) = (patch + DraftSuffix, counter + DraftSuffix);
        try
        {
            Files.ReplaceFile(patchDraft, Encoding.UTF8.GetBytes(patchText));
            Files.ReplaceFile(counterDraft, Encoding.UTF8.GetBytes(counterText));

            // Should the process end between the renames, it leaves no patch rather than one beside another's counter.
            File.Delete(patch);
            Files.ReplaceFile(counter, counterDraft);
            Files.ReplaceFile(patch, patchDraft);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            FileUtility.DeleteFile(patchDraft, TargetDirectory.Global);
            FileUtility.DeleteFile(counterDraft, TargetDirectory.Global);
            return false;
        }

        Preferences.SetString(LastPatchIdKey, id);
        Preferences.SetString(PatchedConfigHashKey, GetConfigHash());
        Preferences.Flush();
        return true;
    }

    public static void Delete()
    {
        FileUtility.DeleteFile(LastPatchFilename, ConfigTargetDirectory);
        FileUtility.DeleteFile(LastCounterPatchFilename, ConfigTargetDirectory);
        Preferences.SetString(LastPatchIdKey, "");
    }

    private static int FailedStartsUnder(string id) =>
        Preferences.GetString(SuspectKey) == WithPackage(id) ? Preferences.GetInt(FailedStartsKey) : 0;

    private static string WithPackage(string id) => $"{id} {GetConfigHash()}";

    private static string PathOf(string name) => FileUtility.GetGlobalPathToFile(name, ConfigTargetDirectory);

    private static PropertyTree? Read(string name)
    {
        try
        {
            return FileUtility.ReadTextFile(name, ConfigTargetDirectory) is { Length: > 0 } text
                ? Json.GetPropertyTreeFromJson(text)
                : null;
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException or UnauthorizedAccessException)
        {
            Log.ErrorFormat("{0} can't be read: {1}", name, failure.Message);
            return null;
        }
    }
}
