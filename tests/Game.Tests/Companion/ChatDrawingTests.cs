/*
 * Checks what the player sees of the chat, through screenshots, measured widths and the stale
 * areas left after partial redraws, and whether the game rests while she is silent. Most tests
 * open the whole chat with OpenChat; the one about resting needs only an avatar on an AvatarStage.
 * Game time moves only by the steps and waits written here, so their order decides which moment is
 * examined.
 */
using Engine.Hosting;
using Engine.Objects;
using Engine.Text;
using Engine.Ui.Widgets;
using Microsoft.AspNetCore.Http;
using Rig.Backend;
using Rig.Languages;
using Simulation.Companion;

namespace Game.Tests.Companion;

public sealed class ChatDrawingTests
{
    [Fact]
    public void Drawing_only_where_she_moves_leaves_nothing_stale()
    {
        using var chat = new OpenChat { Answer = """{"reply":"Look!","gestures":["wave_hi","dance_short"]}""" };
        chat.Game.Resize(270, 585);
        chat.Game.Wait(8);
        chat.Send("Dance for me");

        // Sixteen looks, 25 steps apart, cover 400 steps of the reply and its gestures; a default
        // value means that nothing stale was left.
        for (var look = 0; look < 16; look++)
        {
            chat.Game.Step(25);
            Assert.Equal(default, chat.Game.LeftStale());
        }
    }

    [Fact]
    public void Closing_fades_her_out_and_does_not_black_her_out_first()
    {
        using var chat = new OpenChat();
        // The first opening gets the model cached; the second is measured once the model stands in
        // the scene.
        chat.Game.StepUntil(() => chat.Play.Logged("fresh avatar model cached") > 0);
        OpenChat.Manager.Close();
        chat.Game.Wait(1);
        chat.Open();
        chat.Game.StepUntil(() => chat.Play.Logged("cloud model placed in scene") > 0);
        chat.Game.Wait(1);
        var sky = RednessOfSky();

        OpenChat.Manager.Close();
        // A single step, so the fade has hardly begun: red may differ by 10 at most, whereas a
        // black frame would fall from at least 150 to about 0.
        chat.Game.Step();

        Assert.InRange(sky, 150, 255);
        Assert.Equal(sky, RednessOfSky(), tolerance: 10f);

        float RednessOfSky()
        {
            using var picture = chat.Game.Screenshot();
            return picture.GetPixel(picture.Width / 20, picture.Height / 5).Red;
        }
    }

    [Fact]
    public void An_Arabic_chip_is_as_wide_as_its_words_are_drawn()
    {
        using var chat = new OpenChat();
        chat.Game.SwitchLanguage("ar");
        // Mapped before the chat is closed and opened again, so that the second opening fetches
        // this chip.
        chat.Game.Backend.Map("chat-chips", $"GET {CompanionRoutes.Address}/chips", context =>
            context.Response.WriteAsync("""{"chips":[{"label":"مساء الخير يا شريكتي 24/7"}]}"""));

        OpenChat.Manager.Close();
        chat.Open();
        chat.Game.Wait(2);

        var chip = OpenChat.Panel.pChipsContent!.Owner.AllInChildren<Button>().Single(); // The page has them.
        Assert.Equal(chip.Owner.InChildren<Label>()!.PreferredSize().X + 64f, chip.Rect.Size.X, 0.1f); // So has a chip its label.
    }

    [Fact]
    public void The_game_does_not_rest_while_she_speaks()
    {
        using var stage = new AvatarStage();
        var avatar = stage.Open(AvatarStage.HerModel);
        stage.Game.Wait(1);
        Assert.True(Tempo.Current.IsResting);

        // The tone lasts two seconds: after 1.5 she still speaks, after 3 she is done and the game
        // may rest again.
        stage.Host.StartRoutine(avatar.Speak("idle", AvatarStage.Tone(2)));
        stage.Game.Wait(1.5);
        Assert.False(Tempo.Current.IsResting);

        stage.Game.Wait(1.5);
        Assert.True(Tempo.Current.IsResting);
    }
}
