namespace Engine.Hosting;

/// <summary>The game can't be shown on this machine. The message is a sentence for the player.</summary>
public sealed class DisplayException(string message) : Exception(message)
{
    internal static DisplayException NoOpenGl(string reason) => new(
        $"The game needs OpenGL 3.3, and this machine's graphics driver can't provide it ({reason}). "
        + "Update the driver; on Debian, the packages libgl1, libegl1 and libgl1-mesa-dri bring one that works everywhere.");

    internal static DisplayException NoDesktop(string reason) => new(
        $"There is no desktop to open a window on ({reason}). Start the game from a graphical session, or with --offscreen.");
}
