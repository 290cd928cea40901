/*
 * Builds the console's elements and keeps them in step with the message lists. Arriving messages
 * don't touch the rows: they and Refresh only set flags, and OnUpdate then scrolls and fills the
 * rows once, however many messages came in. RefreshItems skips that wait, which suits changes of
 * display options. Until GetVisualElement has been called there is no list view; the methods here
 * allow for that, and Build binds whatever list is current by then.
 */
using Engine.Numerics;
using Engine.Ui;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

// The console's elements. They are built when the overlay first opens, so a player's start pays nothing for them.
public sealed partial class OutputPanel : IGetVisualElement
{
    private const float ButtonWidth = 50f;
    private const float ButtonGap = 2f;

    private Element? _content;
    private ListViewElement? _listView;
    private Element? _container;
    private bool _isVisible = true;
    private bool _refreshRequested;
    private bool _scrollNeeded;

    /// <summary>Keeps the newest message in view.</summary>
    public bool autoScroll { get; set; } = true;

    /// <summary>Whether the console has its place in the overlay.</summary>
    public bool IsVisible
    {
        // Counts as shown until SetConsoleContainer has supplied the container.
        get => _container?.Style.Displayed ?? true;
        set
        {
            _isVisible = value;
            _container?.Style.Displayed = value;
        }
    }

    /// <summary>The fold-out of the "Console" panel in the open overlay.</summary>
    internal FoldoutElement? consoleFoldout { get; set; }

    public Element GetVisualElement() => _content ??= Build();

    public void SetConsoleContainer(Element container) => _container = container;

    public void OnVisibilityChanged(bool isVisible) => _isVisible = isVisible;

    /// <summary>Has the rows filled again in the next frame in which the overlay shows.</summary>
    public void Refresh() => _refreshRequested = true;

    public void RefreshItems() => _listView?.Refresh();

    public void OnUpdate()
    {
        // Returns before the flags are cleared, so a request made while the console is hidden is
        // carried out in the first update after it shows.
        if (!_isVisible || _listView is null)
        {
            return;
        }

        if (_refreshRequested)
        {
            if (_scrollNeeded && autoScroll)
            {
                _listView.ScrollToItem(_lineHandler.Buffer.Count - 1);
            }

            RefreshItems();
        }

        // Cleared even when nothing was refreshed. A message that arrives while a file is shown
        // sets _scrollNeeded alone, and that must not move the view at some later refresh.
        _scrollNeeded = _refreshRequested = false;
    }

    public void SetListView(MessageList list)
    {
        // This compares references. The same list needs no new binding, as its contents change in
        // place and a refresh is enough.
        if (list != _lineHandler.Buffer)
        {
            _lineHandler.SetBuffer(list);
            _listView?.Bind(list.List, _lineHandler.MakeItem, _lineHandler.BindItem);
        }

        _scrollNeeded = true;
        Refresh();
    }

    /// <summary>The red frame that says that not all messages show.</summary>
    public void SetFrameVisible(bool visible)
    {
        if (_listView?.Style is { } style)
        {
            style.BorderColour = new Colour(1f, 0f, 0f);
            // A width of 0 takes the frame away, while its colour stays set.
            style.BorderWidth = new Edges(visible ? 2f : 0f);
            style.MarginTop = 2f;
        }
    }

    private Element Build()
    {
        var content = new Element { Class = "console" };
        content.Add(GetConsoleTop());
        _listView = content.Add(new ListViewElement { Name = "ConsoleList", Class = UIStyles.outputPanel });
        _listView.Style.Height = Length.Percent(100f);
        _listView.Style.Grow = 1f;
        _listView.Bind(_lineHandler.Buffer.List, _lineHandler.MakeItem, _lineHandler.BindItem);
        return content;
    }

    private Element GetConsoleTop()
    {
        var row = new Element { Class = "consoleTop", Style = { Direction = FlexDirection.Row, Height = 40f, Overflow = Overflow.Hidden } };
        if (_node.displayConfiguration.showAutoScrollOnMain)
        {
            AddAutoScrollToggle(row);
        }

        // Offsets count from the row's right edge. "Clear" covers 2 to 52, so "More" begins at 50
        // + 2 × 2 = 54 and leaves a gap of 2.
        AddTopButton(row, "More", ToggleConsoleFoldout, right: ButtonWidth + (2f * ButtonGap));
        AddTopButton(row, "Clear", Clear, right: ButtonGap);
        return row;
    }

    private void AddAutoScrollToggle(Element row)
    {
        // (2 + 50) × 2 × 0.9 = 93.6. This lies under the "More" button, which ends at 104, but the
        // scaled toggle begins only at 93.6 + 180 × 0.3 / 2 = 120.6.
        const float Right = (ButtonGap + ButtonWidth) * 2f * 0.9f;
        const float Width = 180f;
        const float Scale = 0.7f;

        var style = row.Add(_factory.GetToggle("Auto Scroll", autoScroll, isOn => autoScroll = isOn)).Style;
        style.IsAbsolute = true;
        style.Right = Right;
        style.Width = Width;
        style.MarginTop = 2f;
        style.Padding = new Edges(2f);
        style.Opacity = 0.7f;
        style.Scale = Scale;
        style.Background = Colour.Black.WithAlpha(0.4f);

        // Scaling about the middle brings the left edge in from 273.6 to 93.6 + 180 × 1.7 / 2 =
        // 246.6, and a row narrower than that hides the toggle.
        ShowWhole(style, row, Right + (Width * (1f + Scale) / 2f));
    }

    /// <summary>Hides an element that the row would cut off. The "Console" panel offers the same.</summary>
    private static void ShowWhole(ElementStyle style, Element row, float neededWidth) =>
        row.LayoutChanged += () => style.Displayed = row.Layout.Width >= neededWidth;

    private void AddTopButton(Element row, string text, Action clicked, float right)
    {
        var button = _factory.AddButtonTo(text, clicked, row);
        button.Name = "Console" + text;
        button.AddClass(UIStyles.valueCopyClass);
        button.Style.IsAbsolute = true;
        button.Style.Right = right;
        button.Style.Width = ButtonWidth;
        // "More" needs 54 + 50 = 104 and "Clear" needs 52, so "More" is the first of the two to go
        // as the row narrows.
        ShowWhole(button.Style, row, right + ButtonWidth);
    }

    private void ToggleConsoleFoldout()
    {
        if (consoleFoldout is not { } foldout)
        {
            Log.Error("[TesterGUI:GetConsoleTop] Console Foldout not enabled? Exception There is no \"Console\" panel.");
            return;
        }

        foldout.Value = !foldout.Value;
        foldout.Nearest<ScrollViewElement>()?.ScrollTo(foldout);
        // Goes to the oldest message. The pending scroll is dropped as well, or the next update
        // could jump back to the newest.
        _listView?.ScrollToItem(0);
        _scrollNeeded = false;
    }
}
