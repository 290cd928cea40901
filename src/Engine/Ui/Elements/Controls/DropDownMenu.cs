/*
 * Covers the document with a layer that holds the list of choices for one drop-down. The
 * constructor does all the opening: it joins the root, registers for Escape, places the list
 * against the owner's box and fills it. Clicks on the layer, Escape, a chosen item and CloseSoon
 * all end in Close, and leaving the document takes back the Escape registration.
 */
using Engine.Ui.Elements.Routing;
using Engine.Ui.Interaction;

namespace Engine.Ui.Elements.Controls;

/// <summary>The layer over a whole document that holds an open drop-down's list. A click beside the list, or Escape, closes it.</summary>
public sealed class DropDownMenu : Element
{
    public const string MenuName = "Menu";
    public const string ListClass = "ui-menu";
    public const string ItemClass = "ui-menu-item";

    private const float NarrowestList = 140f;

    // The list opens downwards where it has this share of the document's height, or more than above.
    private const float EnoughRoom = 0.35f;

    private readonly DropDownElement _owner;

    internal DropDownMenu(DropDownElement owner, Element root)
    {
        _owner = owner;
        Name = MenuName;
        AddClass("ui-menu-layer");
        Clicked += Close;
        root.Add(this);
        EscapeKey.AddOverlay(Close);

        var list = Add(new ScrollViewElement { Class = ListClass });
        Place(list, root);
        foreach (var choice in owner.Choices)
        {
            AddItem(list, choice);
        }
    }

    /// <summary>For a caller that is in the middle of changing the tree.</summary>
    internal void CloseSoon() => Schedule(Close);

    /// <summary>
    /// Sits here rather than in Close, so that it also runs when the layer leaves the document by
    /// another way.
    /// </summary>
    private protected override void OnLeftDocument() => EscapeKey.RemoveOverlay(Close);

    private void Place(Element list, Element root)
    {
        var box = _owner.Box.ScreenRect;
        var room = root.Layout.Size;
        // Screen points count up from the bottom and the root's down from the top, so the box's
        // Max.Y gives its top edge.
        var topLeft = root.PointFromScreen(new Vector2(box.X, box.Max.Y));
        var bottomRight = root.PointFromScreen(new Vector2(box.Max.X, box.Y));
        var width = MathF.Min(room.X, MathF.Max(NarrowestList, bottomRight.X - topLeft.X));
        list.Style.Width = width;
        // In a root 400 wide, a box 100 wide at 300 gets a list 140 wide, moved left to 260. Width
        // never exceeds the room, so the upper limit cannot fall below 0.
        list.Style.Left = Math.Clamp(topLeft.X, 0f, room.X - width);

        var below = room.Y - bottomRight.Y;
        // In a height of 1000, a box from 500 to 560 leaves 440, more than 350, and opens
        // downwards; one from 700 to 760 leaves 240 and opens upwards.
        if (below >= MathF.Min(topLeft.Y, room.Y * EnoughRoom))
        {
            list.Style.Top = bottomRight.Y;
            list.Style.MaxHeight = below;
        }
        else
        {
            list.Style.Bottom = room.Y - topLeft.Y;
            list.Style.MaxHeight = topLeft.Y;
        }
    }

    private void AddItem(ScrollViewElement list, string choice)
    {
        var item = list.Add(new Element { Class = ItemClass, Focusable = true });
        item.Add(new MarkElement());
        item.Add(new LabelElement(choice));
        item.Clicked += () =>
        {
            // Closes first, so that code answering the new value finds the menu gone and can move
            // the focus without Close taking it back.
            Close();
            _owner.Value = choice;
        };

        if (choice == _owner.Value)
        {
            item.SetState(ElementState.Checked, true);
            item.Focus();
        }
    }

    private void Close()
    {
        // Makes a repeated call harmless, such as a scheduled close after an item was chosen.
        if (Parent is not null)
        {
            RemoveFromParent();
            var keys = Session.State<ElementKeys>();
            keys.Focus(_owner.Box, byKeyboard: !Inputs.Input.PrimaryUp);
        }
    }
}
