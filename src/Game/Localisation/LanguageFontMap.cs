namespace Game.Localisation;

/// <summary>Which font of the installed language stands in for each base font, for labels that are drawn wholly in it.</summary>
public static class LanguageFontMap
{
    private const string AtlasMark = "_GradientScale";
    private const float KerningTolerance = 0.001f;

    private static readonly string[] AtlasProperties =
        ["_MainTex", AtlasMark, "_TextureWidth", "_TextureHeight", "_WeightNormal", "_WeightBold"];

    /// <summary>0 while no language's fonts are installed.</summary>
    public static int Count => Current.Map.Count;

    private static State Current => Session.State<State>();

    /// <summary>Labels that were swapped keep their way back.</summary>
    public static void Clear()
    {
        Current.Map.Clear();
        Current.LanguageFonts.Clear();
        Current.Default = null;
    }

    public static void Register(Font? baseFont, Font? languageFont)
    {
        if (baseFont is not null && languageFont is not null && baseFont != languageFont)
        {
            Current.Map[baseFont] = languageFont;
            Admit(languageFont);
        }
    }

    /// <summary>For labels whose own font has no entry.</summary>
    public static void SetDefault(Font? languageFont)
    {
        if (languageFont is not null)
        {
            Current.Default = languageFont;
            Admit(languageFont);
        }
    }

    /// <summary>Right-to-left fonts kern with an offset as large as the advance, which would count twice.</summary>
    public static void FixRightToLeftKerning(Font font)
    {
        var changed = 0;
        for (var i = 0; i < font.PairAdjustments.Count; i++)
        {
            var pair = font.PairAdjustments[i];
            var first = pair.First;
            if (first.XPlacement * first.XAdvance > 0f && MathF.Abs(first.XPlacement) >= MathF.Abs(first.XAdvance) - KerningTolerance)
            {
                font.PairAdjustments[i] = pair with { First = first with { XPlacement = 0f } };
                changed++;
            }
        }

        if (changed > 0)
        {
            font.RereadPairAdjustments();
            EngineLog.Info(Invariant($"[Font] {font.Name}: dropped the unscaled right-to-left kerning offset from {changed} pair(s)."));
        }
    }

    /// <summary>True when the label was swapped onto the language's font.</summary>
    public static bool Apply(Label? text)
    {
        if (text?.Font is not { } font || Count == 0)
        {
            return false;
        }

        var state = Current;
        if ((state.Map.GetValueOrDefault(font) ?? (state.LanguageFonts.Contains(font) ? null : state.Default)) is not { } target)
        {
            return false;
        }

        var preset = text.Material;
        state.Originals.TryAdd(text, new Original(font, preset));
        text.Font = target;
        text.Material = BuildMaterial(preset, target);
        PushMaterial(text);
        return true;
    }

    /// <summary>The preset's outline and shadow with the language font's atlas; one copy for each pair.</summary>
    public static TextMaterial BuildMaterial(TextMaterial? preset, Font languageFont)
    {
        var langMat = languageFont.Material;
        if (preset is null || !preset.Has(AtlasMark) || !langMat.Has(AtlasMark))
        {
            return langMat;
        }

        var key = ((long)preset.InstanceId << 32) | (uint)langMat.InstanceId;
        if (Current.Materials.GetValueOrDefault(key).Alive() is not { } material)
        {
            Current.Materials[key] = material = preset.Copy();
            material.Name = $"{preset.Name} + {languageFont.Name}";
            Array.ForEach(AtlasProperties, property => material.Set(property, langMat.Get<object>(property)));
        }

        return material;
    }

    /// <summary>A label does not notice by itself that its material is another one.</summary>
    public static void PushMaterial(Label text) => text.MarkDirty();

    /// <summary>True when the label had been swapped.</summary>
    public static bool Revert(Label text)
    {
        if (!Current.Originals.Remove(text, out var original) || original.Font == null)
        {
            return false;
        }

        text.Font = original.Font;
        text.Material = original.Material ?? text.Material;
        PushMaterial(text);
        return true;
    }

    public static void Prune() => Current.Originals.DropDestroyed();

    private static void Admit(Font languageFont)
    {
        Current.LanguageFonts.Add(languageFont);
        FixRightToLeftKerning(languageFont);
    }

    private readonly record struct Original(Font? Font, TextMaterial? Material);

    private sealed class State
    {
        public readonly Dictionary<Font, Font> Map = [];
        public readonly HashSet<Font> LanguageFonts = [];
        public readonly Dictionary<long, TextMaterial> Materials = [];
        public readonly Dictionary<Label, Original> Originals = [];
        public Font? Default;
    }
}
