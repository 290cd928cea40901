using Kestrum.Serialization.Json;

namespace Kestrum;

/// <summary>
/// Hierarchical settings: named sub-trees and named text leaves, in the order of insertion. A key names one or the other, never
/// both. Lookups take paths ("a/b"); adding and removing take plain keys. Null is a leaf whose text is "null".
/// </summary>
public class PropertyTree
{
    public const string ConfigTreeSeparatorChar = "/";
    internal const string NullText = "null";

    private bool _disableEvents;

    public event Action? ObjectChanged;

    public OrderedDictionary<string, SmartProperty<string>> Properties { get; set; } = [];

    public OrderedDictionary<string, PropertyTree> PropertyTrees { get; set; } = [];

    /// <summary>The tree stands for an array; its keys are "0", "1", "2"…</summary>
    public bool HasSequentialLayout { get; set; }

    public bool ContainsKey(string key) => ContainsPropertyKey(key) || ContainsPropertyTreeKey(key);

    public bool ContainsPropertyKey(string key) =>
        Properties.ContainsKey(key) || Descend(key, out var rest)?.ContainsPropertyKey(rest) == true;

    public bool ContainsPropertyTreeKey(string key) =>
        PropertyTrees.Count > 0 && (PropertyTrees.ContainsKey(key) || Descend(key, out var rest)?.ContainsPropertyTreeKey(rest) == true);

    public PropertyTree? GetPropertyTree(string key)
    {
        if (PropertyTrees.TryGetValue(key, out var tree) || !IsPath(key))
        {
            return tree;
        }

        if (Descend(key, out var rest) is { } first)
        {
            return first.GetPropertyTree(rest);
        }

        Log.WarningFormat("Requested path {0} cannot be resolved in property tree ", key);
        return null;
    }

    public SmartProperty<string>? GetProperty(string key) =>
        IsMissing(key) ? null : Properties.GetValueOrDefault(key) ?? Descend(key, out var rest)?.GetProperty(rest);

    /// <summary>Makes the leaf, and the sub-trees that lead to it, when it is missing.</summary>
    public SmartProperty<string>? GetProperty(string key, string? defaultValue)
    {
        if (IsMissing(key))
        {
            return null;
        }

        if (Properties.TryGetValue(key, out var leaf) || !IsPath(key))
        {
            return leaf ?? AddProperty(key, defaultValue);
        }

        if (Descend(key, out var rest) is null)
        {
            AddPropertyTree(key[..^(rest.Length + 1)], new PropertyTree());
        }

        return Descend(key, out _)?.GetProperty(rest, defaultValue);
    }

    public SmartProperty<string>? AddProperty(string key, string? value)
    {
        var leaf = new SmartProperty<string>(value);
        return TryAdd(key, leaf) ? leaf : null;
    }

    public void AddProperty(string key, SmartProperty<string> leaf) => TryAdd(key, leaf);

    public SmartProperty<string>? AddOrUpdateProperty(string key, string? value)
    {
        if (IsMissing(key))
        {
            return null;
        }

        if (GetProperty(key) is not { } leaf)
        {
            return AddProperty(key, value);
        }

        (leaf as JsonProperty)?.TakeKindOfText(value);
        leaf.Value = value;
        Changed();
        return leaf;
    }

    public bool RemoveProperty(string key) => !IsMissing(key) && Properties.Remove(key) && Changed();

    public void AddPropertyTree(string key, PropertyTree tree)
    {
        if (IsMissing(key))
        {
            return;
        }

        if (ContainsPropertyKey(key) || !PropertyTrees.TryAdd(key, tree))
        {
            Exceptions.Throw(new ArgumentException($"A property tree with the same key '{key}' already exists in the property tree."));
            return;
        }

        Changed();
    }

    public bool RemovePropertyTree(string key) => !IsMissing(key) && PropertyTrees.Remove(key) && Changed();

    /// <summary>
    /// Merges a patch, whose sub-trees and leaves may become part of this tree. Nothing is deleted, except that a null replaces
    /// a sub-tree. Leaves tell of their change only when their whole level is merged.
    /// </summary>
    public virtual void Update(PropertyTree patch)
    {
        ArgumentNullException.ThrowIfNull(patch);
        List<(SmartProperty<string> Leaf, string? Previous)> changed = [];
        _disableEvents = true;
        try
        {
            foreach (var (key, tree) in patch.PropertyTrees)
            {
                Merge(key, tree);
            }

            foreach (var (key, leaf) in patch.Properties)
            {
                Merge(key, leaf, changed);
            }
        }
        finally
        {
            _disableEvents = false;
        }

        changed.ForEach(change => change.Leaf.SendUpdateEvent(change.Previous));
        OnObjectChanged();
    }

    public virtual void OnObjectChanged() => ObjectChanged?.Invoke();

    private static bool IsPath(string key) => key.Contains(ConfigTreeSeparatorChar[0]);

    private static bool IsMissing(string? key)
    {
        if (key is null)
        {
            Exceptions.Throw(new ArgumentNullException(nameof(key)));
        }

        return key is null;
    }

    /// <summary>The sub-tree that a path begins with; none for a plain key.</summary>
    private PropertyTree? Descend(string key, out string rest)
    {
        var cut = key.IndexOf(ConfigTreeSeparatorChar[0]);
        rest = key[(cut + 1)..];
        return cut < 0 ? null : PropertyTrees.GetValueOrDefault(key[..cut]);
    }

    private bool TryAdd(string key, SmartProperty<string> leaf)
    {
        if (IsMissing(key))
        {
            return false;
        }

        if (ContainsPropertyTreeKey(key) || !Properties.TryAdd(key, leaf))
        {
            Exceptions.Throw(new ArgumentException(
                $"A property with the same key '{key}' already exists in the property tree. " +
                "Consider using AddOrUpdateProperty method if you want different behaviour."));
            return false;
        }

        return Changed();
    }

    private void Merge(string key, PropertyTree patch)
    {
        if (GetPropertyTree(key) is { } own)
        {
            own.Update(patch);
            return;
        }

        RemoveProperty(key);
        AddPropertyTree(key, patch);
    }

    private void Merge(string key, SmartProperty<string> patch, List<(SmartProperty<string>, string?)> changed)
    {
        if (ContainsPropertyTreeKey(key))
        {
            if (patch.Value != NullText)
            {
                Log.Warning("The change from PropertyTree to Property is not supported for values other than 'null'!");
                return;
            }

            RemovePropertyTree(key);
            AddProperty(key, patch);
        }
        else if (GetProperty(key) is { } own)
        {
            var previous = own.Value;
            (own as JsonProperty)?.TakeKindOf(patch);
            if (own.Update(patch.Value))
            {
                changed.Add((own, previous));
            }
        }
        else
        {
            AddProperty(key, patch);
        }
    }

    private bool Changed()
    {
        if (!_disableEvents)
        {
            OnObjectChanged();
        }

        return true;
    }
}
