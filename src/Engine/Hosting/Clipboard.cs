using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>The desktop's clipboard. Without a window on a desktop the session has one of its own.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Board.IsShared ? SDL_GetClipboardText() ?? "" : Board.Text;
        set
        {
            Board.Text = value;
            if (Board.IsShared && !SDL_SetClipboardText(value))
            {
                EngineLog.Warning($"The text could not be copied: {SDL_GetError()}");
            }
        }
    }

    private static State Board => Session.State<State>();

    internal static void ShareWithDesktop() => Board.IsShared = true;

    private sealed class State
    {
        public bool IsShared;
        public string Text = "";
    }
}
