/*
 * Gives the chat's panel ids as constants, so that code need not repeat the strings.
 */
using Game.Base.Panels;

namespace Game.DayPlay.Chat;

[PanelIds]
public static class ChatPanels
{
    public const string AdvanceButton = "advanceButton";
    public const string ChatContent = "chatContent";
    public const string Header = "header";
    public const string TextArea = "textArea";
}
