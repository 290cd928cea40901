using System.ComponentModel;
using System.Diagnostics;
using System.Text;
using Game.Companion.Voice;

namespace Simulation.Companion;

/// <summary>Turns recorded English into text, with a program that the machine may have. Nothing is kept and nothing is guessed.</summary>
/// <param name="program">Reads 16 kHz mono samples on its standard input and prints a line for each stretch of speech.</param>
public sealed class Recogniser(string program = "pocketsphinx_continuous")
{
    /// <summary>The client takes what begins with "I'm sorry" for a refusal, never for speech.</summary>
    public const string Missing = $"I'm sorry, {AumiVoiceInput.NoRecogniser} for this language.";

    private const int WavHeaderSize = 44;

    /// <summary>Empty for silence.</summary>
    public async Task<string> TranscribeAsync(byte[] wav, string? language, CancellationToken cancel)
    {
        if (language != "en" || Start() is not { } started)
        {
            return Missing;
        }

        using var process = started;
        await using var stop = cancel.Register(process.Kill);
        var heard = process.StandardOutput.ReadToEndAsync(cancel);
        try
        {
            await process.StandardInput.BaseStream.WriteAsync(wav.AsMemory(Math.Min(WavHeaderSize, wav.Length)), cancel);
            process.StandardInput.Close();
        }
        catch (IOException)
        {
            // It has given up before reading, as it does without its model. The exit code tells.
        }

        await process.WaitForExitAsync(cancel);
        return process.ExitCode == 0 ? AsSentence(await heard) : Missing;
    }

    private static string AsSentence(string heard)
    {
        var words = heard.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => word is "i" or ['i', '\'', ..] ? "I" + word[1..] : word);
        var sentence = new StringBuilder().AppendJoin(' ', words);
        if (sentence.Length > 0)
        {
            sentence[0] = char.ToUpperInvariant(sentence[0]);
        }

        return sentence.ToString();
    }

    private Process? Start()
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, ["-infile", "/dev/stdin", "-logfn", "/dev/null"])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            });
        }
        catch (Win32Exception)
        {
            return null;
        }
    }
}
