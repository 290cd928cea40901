using Engine.Hosting;
using Engine.Languages;
using Engine.Text;
using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>One of several texts, chosen from a list that opens below it, or above where there is no room.</summary>
public sealed class DropDown : Control, IClickHandler
{
    private readonly List<Toggle> _items = [];
    private int _value;
    private bool _showsUnlisted;

    /// <summary>After changing the list itself, call <see cref="ShowValue"/>.</summary>
    public List<string> Options
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    } = [];

    /// <summary>The number of the chosen option. A real change raises <see cref="ValueChanged"/>, once the drop-down has woken.</summary>
    public int Value
    {
        get => Math.Clamp(_value, 0, Math.Max(0, Options.Count - 1));
        set
        {
            var former = _showsUnlisted ? -1 : Value;
            SetQuietly(value);
            if (IsAwake && Value != former)
            {
                ValueChanged.Invoke(Value);
            }
        }
    }

    public Label? Caption { get; set; }

    /// <summary>The inactive child that holds the list. It hangs from the bottom edge, with its pivot at its top.</summary>
    public UiRect? Sheet { get; set; }

    /// <summary>The inactive row inside the sheet that is copied for each option; its first label gets the text.</summary>
    public Toggle? Item { get; set; }

    public BoundEvent<int> ValueChanged { get; set; } = new();

    public bool IsOpen { get; private set; }

    public void SetQuietly(int value)
    {
        _value = value;
        _showsUnlisted = false;
        ShowValue();
    }

    /// <summary>Writes the chosen option into the caption.</summary>
    public void ShowValue()
    {
        if (IsAwake)
        {
            Caption.Alive()?.Text = Options.ElementAtOrDefault(Value);
        }
    }

    /// <summary>Shows a value that is none of the options. No row is marked, and choosing any of them is a change.</summary>
    public void ShowUnlisted(string text)
    {
        _showsUnlisted = true;
        Caption.Alive()?.Text = text;
    }

    public void Open()
    {
        if (IsOpen || Sheet == null || Item == null || Options.Count == 0)
        {
            return;
        }

        IsOpen = true;
        EscapeKey.AddOverlay(Close);
        Locales.SelectedChanged += PlaceAgain;
        foreach (var (index, option) in Options.Index())
        {
            var item = Things.Clone(Item, Item.Placement.Parent);
            item.Name = option;
            item.Owner.InChildren<Label>(inactive: true).Alive()?.Text = option;
            item.SetQuietly(index == Value && !_showsUnlisted);
            item.ValueChanged.Add(_ => Choose(index));
            item.Owner.SetActive(true);
            _items.Add(item);
        }

        Sheet.Owner.SetActive(true);
        Place(Sheet);

        // The chosen row goes to the middle, as far as the list's ends allow.
        var half = Sheet.Size.Y / Math.Max(1f, _items[0].Rect.Size.Y) / 2f;
        var share = Maths.InverseLerp(half, Math.Max(half, Options.Count - half), Value + 0.5f);
        Item.Owner.InParents<ScrollView>().Alive()?.VerticalPosition = 1f - share;
    }

    public void Close()
    {
        if (IsOpen)
        {
            IsOpen = false;
            EscapeKey.RemoveOverlay(Close);
            Locales.SelectedChanged -= PlaceAgain;
            _items.ForEach(static item => Things.Destroy(item.Owner));
            _items.Clear();
            Sheet.Alive()?.Owner.SetActive(false);
        }
    }

    public void OnPointerClick(PointerEvent press)
    {
        // A click that nothing inside the open sheet wanted has landed beside the rows.
        if (IsOpen)
        {
            Close();
        }
        else if (IsInteractable)
        {
            Open();
            ReportUse();
        }
    }

    protected internal override void OnWake() => ShowValue();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    private void Choose(int index)
    {
        Close();
        Value = index;
    }

    /// <summary>Its row may have turned round.</summary>
    private void PlaceAgain(Locale locale) => Place(Sheet!);

    private void Place(UiRect sheet)
    {
        Hang(sheet, below: true);
        Canvas.LayoutNow();
        var safe = Screen.SafeArea;
        Flush(sheet, side: Rect.ScreenRect.Centre.X < safe.Centre.X ? 0f : 1f);
        Hang(sheet, below: sheet.ScreenRect.Y >= safe.Y || Rect.ScreenRect.Centre.Y > safe.Centre.Y);
    }

    /// <summary>A list that is wider than its button reaches toward the middle of the screen.</summary>
    private static void Flush(UiRect sheet, float side)
    {
        if (sheet.AnchorMin.X == sheet.AnchorMax.X)
        {
            sheet.AnchorMin = sheet.AnchorMin with { X = side };
            sheet.AnchorMax = sheet.AnchorMax with { X = side };
            sheet.Pivot = sheet.Pivot with { X = side };
        }
    }

    private static void Hang(UiRect sheet, bool below)
    {
        var edge = below ? 0f : 1f;
        var gap = MathF.Abs(sheet.AnchoredPosition.Y);
        sheet.AnchorMin = sheet.AnchorMin with { Y = edge };
        sheet.AnchorMax = sheet.AnchorMax with { Y = edge };
        sheet.Pivot = sheet.Pivot with { Y = 1f - edge };
        sheet.AnchoredPosition = sheet.AnchoredPosition with { Y = below ? -gap : gap };
    }
}
