/*
 * Runs the tests of several projects in parallel worker processes and sums up the outcomes. Of
 * starts one thread for each core, and each thread keeps asking the shared Schedule for a project
 * and works through its tests in a process of its own. The times are saved and the outcomes
 * counted only after all threads have ended.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace TestRunner;

/// <summary>One run of ./test. A process plays one game at a time, so each core gets a process, and each process test after test.</summary>
internal sealed class TestRun(string artifacts, string word, Schedule schedule)
{
    private readonly ConcurrentBag<Outcome> _outcomes = [];

    /// <summary>Runs the tests with the word in their name. False if one fails, or if there is none.</summary>
    public static bool Of(string artifacts, string word, string[] projects)
    {
        var durations = new Durations(Path.Combine(artifacts, "test-times.tsv"));
        var run = new TestRun(artifacts, word, new Schedule(projects, durations));
        var cores = Enumerable.Range(0, Environment.ProcessorCount);
        // These threads spend their time blocked, waiting for the schedule or a worker, so they
        // ask for threads of their own instead of holding those of the pool.
        Task.WaitAll(cores.Select(_ => Task.Factory.StartNew(run.KeepOneCoreBusy, TaskCreationOptions.LongRunning)));
        durations.Save();
        return run.SumUp();
    }

    private void KeepOneCoreBusy()
    {
        while (schedule.Join() is { } project)
        {
            try
            {
                Work(project);
            }
            finally
            {
                // Join keeps waiting while any project has workers, so a missed Leave would hang
                // the other threads.
                schedule.Leave(project);
            }
        }
    }

    private void Work(string project)
    {
        using var worker = new WorkerProcess(Path.Combine(artifacts, "bin", project, "release"), project, word);
        // Still null in the catch if the process failed before its first test, which means that
        // listing went wrong.
        TestCase? current = null;
        try
        {
            schedule.Offer(project, worker.List());
            while (schedule.Next(project) is { } test)
            {
                current = test;
                var start = Stopwatch.GetTimestamp();
                worker.Run(test).ForEach(result => Report(result, worker));
                schedule.Note(project, test, Stopwatch.GetElapsedTime(start).TotalSeconds);
            }
        }
        catch (IOException failure)
        {
            // The tests not yet taken stay queued, and Join can start another process for them. If
            // listing failed there is no queue, and Join would start processes for the project
            // again and again; Abandon gives it an empty one.
            Report(new TestResult(current?.Name ?? project, Outcome.Failed, failure.Message), worker);
            if (current is null)
            {
                schedule.Abandon(project);
            }
        }
    }

    private void Report(TestResult result, WorkerProcess worker)
    {
        _outcomes.Add(result.Outcome);
        if (result.Outcome != Outcome.Passed)
        {
            Console.WriteLine($"  {result.Outcome} {result.Name}\n    {(result.Detail + worker.Printed).ReplaceLineEndings("\n    ")}");
        }
    }

    private bool SumUp()
    {
        var counts = _outcomes.CountBy(outcome => outcome).ToDictionary();
        var passed = counts.GetValueOrDefault(Outcome.Passed);
        var failed = counts.GetValueOrDefault(Outcome.Failed);
        var skipped = counts.TryGetValue(Outcome.Skipped, out var count) ? $", {count} skipped" : "";
        Console.WriteLine($"{passed} passed, {failed} failed{skipped}");
        // A run in which every test was skipped counts as failed, like one that found none.
        return passed > 0 && failed == 0;
    }
}
