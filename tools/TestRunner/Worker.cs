/*
 * Finds a project's tests once, answers with their list, then runs one test for each id that comes
 * in and answers with its results. Serve drives both steps through Listen, which turns xunit's
 * callbacks into a finished list of messages, and ResultOf and Describe turn those messages into
 * results. The first reply holds only cases and the later ones only results, so the other side
 * must take the list before it sends an id.
 */
using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace TestRunner;

/// <summary>The inside of a process that runs the tests of one project: one for each id that it reads from its input.</summary>
internal static class Worker
{
    public const string Option = "--worker";

    public static void Serve(string project, string word)
    {
        // Kept before any test runs, so that replies still go to the real output if a test calls
        // Console.SetOut.
        var output = Console.Out;
        var assembly = Assembly.Load(project);
        using var framework = new SessionTestFramework(new NullMessageSink());
        using var discoverer = framework.GetDiscoverer(Reflector.Wrap(assembly));
        using var executor = framework.GetExecutor(assembly.GetName());

        // ToDictionary throws on a repeated key, so doubles are dropped first.
        var cases = Listen<IDiscoveryCompleteMessage>(sink => discoverer.Find(includeSourceInformation: false, sink, new Options()))
            .OfType<ITestCaseDiscoveryMessage>()
            .Select(found => found.TestCase)
            .Where(test => test.DisplayName.Contains(word, StringComparison.OrdinalIgnoreCase))
            .DistinctBy(test => test.UniqueID)
            .ToDictionary(test => test.UniqueID);
        new Reply([.. cases.Values.Select(test => new TestCase(test.UniqueID, test.DisplayName))], []).Send(output);

        // The end of the input gives null, which ends the loop and disposes the executor, the
        // discoverer and the framework.
        while (Console.ReadLine() is { } id)
        {
            var test = cases[id];
            var messages = Listen<ITestAssemblyFinished>(sink => executor.RunTests([test], sink, new Options()));
            new Reply([], [.. messages.Select(message => ResultOf(test, message)).OfType<TestResult>()]).Send(output);
        }
    }

    private static List<IMessageSinkMessage> Listen<TLast>(Action<IMessageSink> begin)
    {
        var sink = new Sink<TLast>();
        begin(sink);
        // Blocks until a TLast arrives, so begin may return before its work is done.
        return sink.All.Task.Result;
    }

    /// <summary>
    /// An ITestFailed is an IFailureInformation too and must be matched first. The general case
    /// catches failures around the test, such as in its clean-up.
    /// </summary>
    private static TestResult? ResultOf(ITestCase test, IMessageSinkMessage message) => message switch
    {
        ITestPassed passed => new(passed.Test.DisplayName, Outcome.Passed),
        ITestSkipped skipped => new(skipped.Test.DisplayName, Outcome.Skipped, skipped.Reason),
        ITestFailed failed => new(failed.Test.DisplayName, Outcome.Failed, Describe(failed) + failed.Output),
        IFailureInformation failure => new(test.DisplayName, Outcome.Failed, Describe(failure)),
        _ => null,
    };

    private static string Describe(IFailureInformation failure)
    {
        // Only frames with a source line are kept; a missing trace counts as empty.
        var ownFrames = failure.StackTraces.SelectMany(trace => trace?.Split('\n') ?? []).Where(frame => frame.Contains(":line "));
        return string.Join('\n', failure.ExceptionTypes.Zip(failure.Messages, (type, text) => $"{type}: {text}").Concat(ownFrames));
    }

    private sealed class Sink<TLast> : Xunit.LongLivedMarshalByRefObject, IMessageSink
    {
        private readonly List<IMessageSinkMessage> _messages = [];

        public TaskCompletionSource<List<IMessageSinkMessage>> All { get; } = new();

        public bool OnMessage(IMessageSinkMessage message)
        {
            _messages.Add(message);
            if (message is TLast)
            {
                // A second SetResult would throw, so each sink serves one run.
                All.SetResult(_messages);
            }

            return true;
        }
    }

    /// <summary>xunit's defaults, except that each row of a theory is a case of its own.</summary>
    private sealed class Options : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        private readonly Dictionary<string, object?> _values = new() { ["xunit.discovery.PreEnumerateTheories"] = true };

        /// <summary>
        /// A name that is not set gives the default of TValue, which is null for a bool?.
        /// </summary>
        public TValue? GetValue<TValue>(string name) => _values.GetValueOrDefault(name) is TValue value ? value : default;

        public void SetValue<TValue>(string name, TValue value) => _values[name] = value;
    }
}
