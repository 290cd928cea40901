/*
 * Writes to a material by name, looking the property up on each call and never adding one that is
 * missing. A missing property is logged and answered with false, upon which
 * ContinuousPropertyAnimator drops the entry.
 */
namespace Game.Cutscenes.Effects;

/// <summary>A number of a material, "_Glow", or one channel of one of its colours, "_Color.r".</summary>
internal sealed class MaterialNumber(Material material, string property, string objectName, string path) : IAnimatedNumber
{
    /// <summary>
    /// "_Color.r" gives "_Color", and "_Glow" gives null. The channel letter must be lower case:
    /// "_Color.R" is taken as the name of a plain number.
    /// </summary>
    private readonly string? _colourName = property is [.., '.', 'r' or 'g' or 'b' or 'a'] ? property[..^2] : null;

    public bool TrySet(float value)
    {
        if (_colourName is null && material.Numbers.ContainsKey(property))
        {
            material.Numbers[property] = value;
            return true;
        }

        // The colour is read afresh, so two entries can drive different channels of it without
        // undoing each other.
        if (_colourName is not null && material.Colours.TryGetValue(_colourName, out var colour))
        {
            material.Colours[_colourName] = property[^1] switch
            {
                'r' => colour with { R = value },
                'g' => colour with { G = value },
                'b' => colour with { B = value },
                _ => colour with { A = value },
            };
            return true;
        }

        var missing = _colourName is null ? $"property '{property}'" : $"Color property '{_colourName}'";
        EngineLog.Warning($"[{objectName}] Material '{material.Name}' does not have {missing} referenced by '{path}'. Cannot set.");
        return false;
    }
}
