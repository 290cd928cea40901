/*
 * Lets auto play run whole days and compares three records of them: the lines the dialogue
 * announces to a listener, the bubbles the chat holds, and the clips its sound source plays. The
 * last two are sampled in the callback of PlayUntil, which ends the run once the player is at the
 * card.
 */
using Engine.Conversations;
using Engine.Sound;
using Game.Base.Saves;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Import;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.DayPlay.Chat;

public sealed class RealDayTests
{
    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 1)]
    [InlineData(8, 2)]
    public void Auto_play_shows_every_line_of_a_day_once_and_speaks_the_recorded_ones(int day, int speed)
    {
        using var play = Playthrough.AtHome(day, arrange: () =>
        {
            PlayerPrefsTracked.SetInt(AutoPlaySettings.EnabledKey, 1);
            PlayerPrefsTracked.SetInt(AutoPlaySettings.SpeedKey, speed);
        });
        var chat = ScriptRegistry.Current.textGameController;
        var listener = new Listener();
        Dialogue.AddScreen(listener);
        HashSet<Clip> heard = [];
        List<DialogueEntry?> shown = [];

        play.Player.PlayUntil(() =>
        {
            // Takes just the bubbles added since the last look. A bubble without a subtitle is
            // stored as null, which keeps the count in step with the chat's list; OfType drops the
            // nulls later.
            shown.AddRange(chat.textDialogueUIElements.Skip(shown.Count).Select(bubble => bubble.subtitle?.Entry));
            if (chat.Owner.Get<SoundSource>() is { IsPlaying: true, Clip: { } clip })
            {
                heard.Add(clip);
            }

            return Player.IsAtCard;
        });

        var spoken = listener.Entries.FindAll(EntryFields.HasBubble);
        Assert.True(spoken.Count > 20);
        Assert.Equal(spoken, shown.OfType<DialogueEntry>());
        Assert.NotEmpty(heard);
        Assert.Equal(spoken.Count(entry => entry.VoiceAddress() is not ""), heard.Count);
        Assert.Empty(play.Game.Errors);
    }

    private sealed class Listener
    {
        public List<DialogueEntry> Entries { get; } = [];

        /// <summary>
        /// The class implements no interface, so AddScreen has only this method's name and
        /// parameter to go by.
        /// </summary>
        public void OnConversationLine(DialogueLine line) => Entries.Add(line.Entry);
    }
}
