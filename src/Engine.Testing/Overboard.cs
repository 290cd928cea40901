using Engine.Hosting;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Widgets;

namespace Engine.Testing;

/// <summary>Notes the buttons and labels that are wholly on the screen now, to ask later which of them have left it.</summary>
public sealed class Overboard
{
    /// <summary>In pixels.</summary>
    private const float Rounding = 2f;

    private readonly List<UiRect> _aboard =
    [
        .. Finder.All<Button>().Select(button => button.Rect).Concat(Proofreader.ShownLabels().Select(label => label.Rect))
            .Where(rect => IsInside(rect) && Target.See(rect.Owner) is not null && rect.Owner.InParents<ScrollView>() is null),
    ];

    public IEnumerable<string> Faults() =>
        from rect in _aboard
        where rect != null && rect.Owner.ActiveInTree && !IsInside(rect)
        select $"{rect.Owner.Path} reaches beyond the window: \"{rect.Owner.InChildren<Label>()?.ShownText}\"";

    private static bool IsInside(UiRect rect) => rect.ScreenRect.Y > -Rounding && rect.ScreenRect.Max.Y < Screen.Height + Rounding;
}
