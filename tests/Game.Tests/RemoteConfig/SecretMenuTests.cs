/*
 * Drags the pointer through screen corners and checks whether the secret menu opens. The corners
 * passed last are compared with the configured sequence; a faulty sequence opens nothing and logs
 * an error.
 */
using Engine.Hosting;
using Engine.Objects;
using Engine.Testing;
using Kestrum.WebConfigurator;
using Rig.RemoteConfig;

namespace Game.Tests.RemoteConfig;

public sealed class SecretMenuTests
{
    /// <summary>
    /// Small letters, names such as "ul" for "TL" and a closing semicolon are accepted. Extra
    /// corners may come before the sequence, but not within it.
    /// </summary>
    [Theory]
    [InlineData("ul;dr;ur", "TL BR TR", true, null)]
    [InlineData("TL;BR;TR;", "BL TL TL BR TR", true, null)]
    [InlineData("TL;BR;TR", "TL BR BL TR", false, null)]
    [InlineData("TL;BR", "TL BR TL BR", false, null)]
    [InlineData("TL;XX;BR", "TL BR", false, "Sequence is invalid. Not possible to unlock screen with this sequence.")]
    [InlineData(null, "TL", false, "Sequence is empty! You must enter a sequence!")]
    public void The_last_corners_of_a_drag_toggle_the_menu(string? sequence, string drag, bool opens, string? complaint)
    {
        using var game = GameHarness.StartScene("<scene/>");
        var menu = new SceneObject("Menu").Add<SecretTestMenu>();
        menu.sequence = sequence;
        var twin = new SceneObject("Twin");
        twin.Add<SecretTestMenu>();
        game.Step();
        // The window shrinks after the menu was created, so corners must be judged by the present
        // size.
        game.Resize(Screen.Width / 2, Screen.Height / 2);

        ExperimentCommands.DragThrough(game, drag);

        Assert.Equal((opens, true), (!menu.IsHidden, twin.IsDestroyed));
        Assert.Equal(complaint, game.Errors.SingleOrDefault()?.Text);
    }
}
