namespace Engine.Languages;

/// <summary>A reference to one text of the <see cref="StringTables"/>. Documents write it as "Table/key".</summary>
public sealed class LocalisedText(string table, string key)
{
    public static LocalisedText Empty { get; } = new("", "");

    public string Table { get; } = table;

    public string Key { get; } = key;

    public bool IsEmpty => Table is "" || Key is "";

    /// <summary>A key that no table has is an error in the document that names it.</summary>
    public static LocalisedText Parse(string text) => text.Split('/', 2) switch
    {
        ["" or "none"] => Empty,
        [var table, var key] when StringTables.Has(table, key) => new LocalisedText(table, key),
        [var table, var key] => throw new FormatException($"No file in content/strings has the key \"{key}\" under [{table}]."),
        _ => throw new FormatException($"\"{text}\" should name a text like Table/key."),
    };

    /// <summary>At once. Empty for an empty reference; <see cref="StringTables.Miss"/> begins the answer for an unknown key.</summary>
    public string Get(params ReadOnlySpan<object?> arguments) => IsEmpty ? "" : StringTables.Get(Table, Key, arguments);

    /// <summary>At once; false where <see cref="GetAsync"/> fails.</summary>
    public bool TryGet(out string text, params ReadOnlySpan<object?> arguments)
    {
        text = Get(arguments);
        return StringTables.Has(Table, Key);
    }

    /// <summary>In the next frame. Fails with <see cref="KeyNotFoundException"/> when the reference is empty or unknown.</summary>
    public async Task<string> GetAsync(params object?[] arguments)
    {
        await Frames.Next();
        return StringTables.Has(Table, Key)
            ? Get(arguments)
            : throw new KeyNotFoundException($"{StringTables.Miss} for '{Key}' in {Table}");
    }

    /// <summary>As <see cref="GetAsync"/>, but the fallback answers where that fails.</summary>
    public async Task<string> GetOrAsync(string fallback, params object?[] arguments)
    {
        await Frames.Next();
        return StringTables.Has(Table, Key) ? Get(arguments) : fallback;
    }

    public override string ToString() => IsEmpty ? "" : $"{Table}/{Key}";
}
