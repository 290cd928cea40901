/*
 * Builds a mailto address and opens it. Subject and body are escaped byte by byte, while the
 * recipient goes in as given.
 */
using System.Text;

namespace Game.Shell.Settings;

/// <summary>Hands a mail, ready to send, to the player's mail program.</summary>
public static class SendMailCrossPlatform
{
    private const string PlainMarks = "()*-._~";

    public static void SendEmail(string recipient, string subject, string body) =>
        Opener.Open($"mailto:{recipient}?subject={MyEscapeURL(subject)}&body={MyEscapeURL(body)}");

    /// <summary>
    /// Works on UTF-8 bytes, so a space becomes "%20", a line break "%0a" and "é" the pair
    /// "%c3%a9".
    /// </summary>
    public static string MyEscapeURL(string text) => string.Concat(Encoding.UTF8.GetBytes(text).Select(Escape));

    private static string Escape(byte code) =>
        char.IsAsciiLetterOrDigit((char)code) || PlainMarks.Contains((char)code, StringComparison.Ordinal)
            ? $"{(char)code}"
            : Invariant($"%{code:x2}");
}
