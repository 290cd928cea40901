using Engine.Text;
using Engine.Ui;

namespace Engine.Testing;

/// <summary>Asks every label that shows whether a reader would stumble over it.</summary>
public static class Proofreader
{
    /// <summary>Of the text's size: a line is higher than its letters.</summary>
    private const float SpareHeight = 0.6f;

    private const float Rounding = 2f;

    /// <summary>A sentence for each label with a missing letter, a parted word, or more text than room.</summary>
    public static List<string> Faults() =>
    [
        .. from label in ShownLabels()
           let fault = FaultOf(label)
           where fault is not null
           select Sentence(label, fault),
    ];

    public static List<Label> ShownLabels() =>
        [.. new Target("", IsText: true).Shown().Select(sight => sight.Item?.Get<Label>()).OfType<Label>()];

    internal static string Sentence(Label label, string fault) => $"{label.Owner.Path} {fault}: \"{Target.Tidy(label.ShownText)}\"";

    private static string? FaultOf(Label label)
    {
        var layout = label.Layout;
        var room = label.Rect.Size;
        foreach (var glyph in layout.Glyphs)
        {
            if (glyph.Id == 0)
            {
                return $"has no letter for U+{(int)layout.Characters[glyph.Character]:X4}";
            }
        }

        return layout.PartsWord ? "parts a word"
            : room.X > 0 && layout.Extent.X > room.X + Rounding ? $"is {layout.Extent.X - room.X:F0} too wide for its box"
            : layout.Lines.Length > 1 && !Scrolls(label) && layout.Extent.Y > room.Y + (SpareHeight * layout.FontSize)
                ? $"is {layout.Extent.Y - room.Y:F0} too high for its box"
            : LeavesSideways(label, label.Rect.Parent) ? "reaches beyond its parent"
            : null;
    }

    private static bool Scrolls(Label label) => label.Owner.InParents<Ui.Widgets.TextInput>() is not null;

    /// <summary>A row gives a label that can't shrink all the width it asks for, whether or not the row has it.</summary>
    private static bool LeavesSideways(Label label, UiRect? parent) =>
        parent?.Owner.Get<Ui.Arranging.LayoutGroup>() is not null && label.Layout.Extent.X > parent.Size.X + Rounding;
}
