using System.Text.RegularExpressions;
using ContentBuild.Directing.Blocking;
using ContentBuild.Directing.Stock;
using ContentBuild.Story;
using Game.DayPlay.Import;

namespace ContentBuild.Directing.Filming;

/// <summary>Whom a line is about.</summary>
/// <param name="Subject">None for narration that names nobody.</param>
/// <param name="Partner">Whom the subject talks to.</param>
/// <param name="Speaks">The subject says it aloud.</param>
/// <param name="IsOnPhone">The hero reads or writes it.</param>
internal sealed record Focus(Presence? Subject, Presence? Partner, bool Speaks, bool IsOnPhone);

/// <summary>Reads the lines in their order as a viewer would, who remembers who spoke last and who "she" is.</summary>
internal sealed partial class Attention
{
    private readonly List<string> _latestFirst = [];

    public static bool IsOnPhone(BlockedLine line) =>
        line.Beat.Fields.ContainsKey(EntryFields.Phone) || (line.Beat.Actor is not (Beat.Narrator or Beat.Hero) && SpeakerOf(line) is null);

    public Focus Read(BlockedLine line)
    {
        var (beat, tableau, business) = line;
        var here = tableau.InReach.OrderBy(one => _latestFirst.IndexOf(one.Name) is >= 0 and var rank ? rank : int.MaxValue).ToList();
        var inRoom = here.FindAll(one => tableau.PlaceOf(one) == tableau.Place);
        var speaker = Named(business.By) ?? SpeakerOf(line);
        var isOnPhone = IsOnPhone(line);
        var shown = business.Shot?.Items.Select(item => item.Words[0]).ToArray() ?? [];
        var asked = Named(shown.FirstOrDefault());
        var subject = speaker ?? asked ?? Named(business.Featured) ?? (isOnPhone ? Named(Role.Hero) : Mentioned(beat.Text, inRoom));
        var others = here.FindAll(one =>
            subject is not null && one != subject && one.Role.Actor is not null && tableau.PlaceOf(one) == tableau.PlaceOf(subject)
            && (one.Role.IsPerson || _latestFirst.Contains(one.Name)));
        if (subject is not null && (subject.Role.IsPerson || speaker is not null))
        {
            _latestFirst.Remove(subject.Name);
            _latestFirst.Insert(0, subject.Name);
        }

        // The text of an answer without words of its own is what the hero does, as often as what he says.
        var speaks = speaker is not null && !isOnPhone && (beat.Text != beat.Button || beat.Text[^1] is '?' or '.' or '!');
        var partner = (speaks ? others.Find(one => Addresses(beat.Text, one)) : null)
            ?? (shown is [_, _] ? others.Find(one => shown.Contains(one.Name)) : null)
            ?? others.FirstOrDefault();
        return new Focus(subject, partner, speaks, isOnPhone);

        Presence? Named(string? name) => here.Find(one => one.Name == name);
    }

    private static Presence? SpeakerOf(BlockedLine line) => line.Tableau.InReach.FirstOrDefault(one => one.Role.Actor == line.Beat.Actor);

    /// <summary>"Mr. Swann. I'd rather..." is said to him, whoever spoke last.</summary>
    private static bool Addresses(string text, Presence one) => one.Role.Called.Any(name =>
        Regex.IsMatch(text, $@"(?:^|[.,?!] )(?:Mrs?\. )?{Regex.Escape(name)}[.,?!]", RegexOptions.CultureInvariant));

    private static Presence? Mentioned(string text, List<Presence> here)
    {
        var opening = Opening().Match(text);
        if (opening.Groups["pronoun"].Success)
        {
            var pronoun = opening.Groups["pronoun"].Value is "She" or "Her" ? "she" : "he";
            return here.Find(one => one.Role.Pronoun == pronoun);
        }

        return opening.Success ? here.Find(one => one.Name == Role.Hero) : (
            from one in here
            from name in one.Role.Called
            let isNoun = name.StartsWith("the ", StringComparison.Ordinal)
            let at = text.IndexOf(name, isNoun ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal)
            where at >= 0
            orderby at
            select one).FirstOrDefault();
    }

    [GeneratedRegex(@"^(?:(?:And |But )?[Tt]hen )?(?:(?<pronoun>She|Her|He|His)|[Yy]our?)\b")]
    private static partial Regex Opening();
}
