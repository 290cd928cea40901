using Engine.Hosting;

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

        for (var look = 0; look < 16; look++)
        {
            chat.Game.Step(25);
            Assert.Equal(default, chat.Game.LeftStale());
        }
    }

    [Fact]
    public void The_game_does_not_rest_while_she_speaks()
    {
        using var stage = new AvatarStage();
        var avatar = stage.Open(AvatarStage.HerModel);
        stage.Game.Wait(1);
        Assert.True(Tempo.Current.IsResting);

        stage.Host.StartRoutine(avatar.Speak("idle", AvatarStage.Tone(2)));
        stage.Game.Wait(1.5);
        Assert.False(Tempo.Current.IsResting);

        stage.Game.Wait(1.5);
        Assert.True(Tempo.Current.IsResting);
    }
}
