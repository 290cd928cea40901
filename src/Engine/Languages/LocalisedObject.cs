namespace Engine.Languages;

/// <summary>Sets fields of components by language: a picture with words in it, a size, a label's direction.</summary>
public sealed class LocalisedObject : Component
{
    [Items]
    public List<TrackedField> Tracked { get; set; } = [];

    /// <summary>Whether a field of that component is set by language, under the very name that the document gives it.</summary>
    public bool Tracks(Component component, string field) =>
        Tracked.Exists(tracked => tracked.Target == component && tracked.Field == field);

    protected internal override void OnEnabled()
    {
        Locales.SelectedChanged += Apply;
        Apply(Locales.Selected);
    }

    protected internal override void OnDisabled() => Locales.SelectedChanged -= Apply;

    private void Apply(Locale locale)
    {
        foreach (var tracked in Tracked)
        {
            try
            {
                tracked.Apply(locale);
            }
            catch (Exception failure) when (failure is FormatException or AssetException)
            {
                EngineLog.Error($"\"{Owner.Path}\" can't set {tracked.Field} for {locale}: {failure.Message}");
            }
        }
    }
}

/// <summary>One field with its value for each language that differs from the authored one.</summary>
public sealed class TrackedField
{
    public Component? Target { get; set; }

    /// <summary>An authored member. The stored forms "m_size" and "m_isRightToLeft" stand for Size and RightToLeft.</summary>
    public string Field { get; set; } = "";

    /// <summary>By locale code, written as in a document.</summary>
    [Items]
    public Dictionary<string, string> Values { get; set; } = [];

    /// <summary>What the field held before the first language was applied. Clones take it along, for they copy a changed field.</summary>
    [Authored]
    private List<object?>? Original { get; set; }

    internal void Apply(Locale locale)
    {
        if (Target == null)
        {
            return;
        }

        var shape = AuthoredShape.Of(Target.GetType());
        var name = Field is ['m', '_', .. var stored] ? stored : Field;
        var member = shape.Find(name) ?? (name is ['i', 's', .. var flag] ? shape.Find(flag) : null);
        if (member is not { CanRead: true })
        {
            throw new FormatException($"{Target.GetType().Name} has no such field.");
        }

        Original ??= [member.Get(Target)];
        member.Set(Target, Values.TryGetValue(locale.Code, out var text) ? Read(member.Type, text) : Original[0]);
    }

    private static object? Read(Type type, string text) => ValueText.CanParse(type)
        ? ValueText.Parse(type, text)
        : Assets.Load(text, type) ?? throw new FormatException($"There is no {type.Name} at \"{text}\".");
}
