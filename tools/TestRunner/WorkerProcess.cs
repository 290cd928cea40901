using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace TestRunner;

/// <summary>A <see cref="Worker"/> seen from outside. It is this program again, started among the libraries of a test project.</summary>
internal sealed class WorkerProcess : IDisposable
{
    private static readonly TimeSpan Limit = TimeSpan.FromMinutes(5);

    private readonly Process _process = new();
    private readonly BlockingCollection<Reply?> _replies = [];
    private readonly StringBuilder _printed = new();

    public WorkerProcess(string folder, string project, string word)
    {
        string[] arguments =
        [
            "exec", "--depsfile", $"{project}.deps.json", "--runtimeconfig", $"{project}.runtimeconfig.json",
            Path.GetFileName(typeof(Worker).Assembly.Location), Worker.Option, project, word,
        ];
        _process.StartInfo = new ProcessStartInfo("dotnet", arguments)
        {
            WorkingDirectory = folder,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        _process.OutputDataReceived += (_, line) => Hear(line.Data);
        _process.ErrorDataReceived += (_, line) => Keep(line.Data);
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    /// <summary>What the process has printed since it was given its last test.</summary>
    public string Printed
    {
        get
        {
            lock (_printed)
            {
                return _printed.ToString();
            }
        }
    }

    /// <summary>Asked once, before any test is run.</summary>
    /// <exception cref="IOException">The process has ended or hangs.</exception>
    public List<TestCase> List() => Await().Cases;

    /// <exception cref="IOException">The process has ended or hangs.</exception>
    public List<TestResult> Run(TestCase test)
    {
        lock (_printed)
        {
            _printed.Clear();
        }

        _process.StandardInput.WriteLine(test.Id);
        return Await().Results;
    }

    public void Dispose()
    {
        // The end of its input ends a sound worker, which then removes its own temporary files.
        _process.StandardInput.BaseStream.Close();
        if (!_process.WaitForExit(TimeSpan.FromSeconds(5)))
        {
            _process.Kill(entireProcessTree: true);
        }

        _process.Dispose();
    }

    private Reply Await()
    {
        if (!_replies.TryTake(out var reply, Limit))
        {
            throw new IOException($"It had not ended after {Limit.TotalMinutes} minutes.");
        }

        return reply ?? throw new IOException("It took its process down.");
    }

    private void Hear(string? line)
    {
        if (line is null)
        {
            _replies.Add(null);
        }
        else if (Reply.Parse(line) is { } reply)
        {
            _replies.Add(reply);
        }
        else
        {
            Keep(line);
        }
    }

    private void Keep(string? line)
    {
        lock (_printed)
        {
            _printed.Append(string.IsNullOrEmpty(line) ? "" : $"\n{line}");
        }
    }
}
