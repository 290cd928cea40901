/*
 * Gives testers buttons for the chat's states. Those that work on the gate look it up at each
 * press and do nothing when there is none; wiping the history and the screen toggle use static
 * members and need no gate.
 */
using Game.Companion.Gate;
using Game.Companion.Panel;
using Kestrum.TesterGui;

namespace Game.Companion;

/// <summary>The overlay's panel for the chat.</summary>
public sealed class CompanionFoldout : ITesterGUIFoldout
{
    public string Name => "Companion";

    private static ChatBotUIHandler? Gate => Finder.First<ChatBotUIHandler>();

    public void FillContent(IElementFactory factory)
    {
        factory.AddButton("Open the chat, locked or not", () => Gate.Alive()?.OpenChat());
        factory.AddButton("Take a message away", () => Gate.Alive()?.RemoveMessage());
        factory.AddButton("Reset quota and cool-down", () => Gate.Alive()?.DeleteChatBotCountDownKey());
        factory.AddButton("Wipe history and greetings", AumiChatManager.ClearHistory);
        factory.AddToggle("Built-in screen (at the first open)", AumiChatPanel.IgnoresTemplate, on => AumiChatPanel.IgnoresTemplate = on);
    }
}
