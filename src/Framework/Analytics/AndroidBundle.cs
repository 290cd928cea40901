using Engine.Plugins;

namespace Kestrum.Firebase;

/// <summary>An event's parameters as the plug-in takes them.</summary>
internal static class AndroidBundle
{
    /// <summary>Values of a kind that a bundle can't hold are left out without a word.</summary>
    /// <exception cref="PluginException">There is no bundle to be had.</exception>
    public static PluginObject Of(IReadOnlyDictionary<string, object?> parameters)
    {
        var bundle = PluginHost.New("android.os.Bundle");
        foreach (var (key, value) in parameters)
        {
            if (SetterFor(value) is { } setter)
            {
                bundle.Call(setter, key, value);
            }
        }

        return bundle;
    }

    private static string? SetterFor(object? value) => value switch
    {
        bool => "putBoolean",
        int => "putInt",
        long => "putLong",
        float => "putFloat",
        double => "putDouble",
        string => "putString",
        _ => null,
    };
}
