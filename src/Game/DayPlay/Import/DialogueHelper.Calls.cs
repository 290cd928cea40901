using System.Globalization;

namespace Game.DayPlay.Import;

public static partial class DialogueHelper
{
    /// <summary>
    /// Appends the calls to the event. Their targets are looked up when they run, since a day's text is imported before its scene
    /// object exists, and they reach only methods marked with <see cref="ContentHookAttribute"/>.
    /// </summary>
    public static void RestorePersistentCalls(BoundEvent? target, IReadOnlyList<ExportedPersistentCall?>? calls)
    {
        if (target is null || calls is null)
        {
            return;
        }

        try
        {
            foreach (var call in calls.Select(ConversationImport.Required))
            {
                if (!string.IsNullOrEmpty(call.methodName))
                {
                    var mode = int.TryParse(call.argumentMode, CultureInfo.InvariantCulture, out var number)
                        ? (ArgumentMode)number
                        : default;
                    var arguments = new ArgumentCache();
                    WriteArgumentCache(arguments, call);
                    var receiver = ReferenceTo(call.targetType, call.targetName);
                    target.Bind(new BoundCall(receiver, call.methodName, mode, arguments.For(mode)) { IsFromOutside = true });
                }
            }
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"[DialogueHelper] Failed to restore persistent calls: {failure.Message}");
        }
    }

    /// <summary>The loaded object of that name and type, or of any type when the game knows no such type. The path is not used.</summary>
    public static Thing? FindPersistentCallTarget(string? typeName, string? objectName, string? assetPath) =>
        ReferenceTo(typeName, objectName).Resolve();

    public static void WriteArgumentCache(ArgumentCache arguments, ExportedPersistentCall call)
    {
        var thing = FindPersistentCallTarget(call.argumentObjectType, call.argumentObjectName, call.argumentObjectAssetPath);
        SetArgField(arguments, nameof(ArgumentCache.Thing), thing);
        SetArgField(arguments, nameof(ArgumentCache.ThingTypeName), call.argumentObjectType);
        SetArgField(arguments, nameof(ArgumentCache.Whole), call.argumentInt);
        SetArgField(arguments, nameof(ArgumentCache.Number), call.argumentFloat);
        SetArgField(arguments, nameof(ArgumentCache.Text), call.argumentString);
        SetArgField(arguments, nameof(ArgumentCache.Flag), call.argumentBool);
    }

    /// <summary>Does nothing for a missing value, an empty text, an unknown name or a value of the wrong kind.</summary>
    public static void SetArgField(ArgumentCache arguments, string name, object? value)
    {
        if (value is not (null or "") && typeof(ArgumentCache).GetField(name) is { } field && field.FieldType.IsInstanceOfType(value))
        {
            field.SetValue(arguments, value);
        }
    }

    private static ThingRef ReferenceTo(string? typeName, string? objectName)
    {
        if (string.IsNullOrEmpty(objectName))
        {
            return ThingRef.To(null);
        }

        // Files know nothing of the namespaces that the game's types live in.
        var simpleName = typeName?[(typeName.LastIndexOf('.') + 1)..] ?? "";
        return ThingRef.ByName(TypeRegistry.Find(simpleName, typeof(Thing)) is null ? nameof(Thing) : simpleName, objectName);
    }
}

/// <summary>Every argument that a call's record carries; its mode picks the one that is passed.</summary>
public sealed class ArgumentCache
{
    public Thing? Thing;
    public string? ThingTypeName;
    public int Whole;
    public float Number;
    public string? Text;
    public bool Flag;

    public object? For(ArgumentMode mode) => mode switch
    {
        ArgumentMode.Thing => Thing,
        ArgumentMode.Whole => Whole,
        ArgumentMode.Number => Number,
        ArgumentMode.Text => Text ?? "",
        ArgumentMode.Flag => Flag,
        _ => null,
    };
}
