/*
 * Replaces the links of xunit's execution chain that lead to the call of a test method. Executor
 * wraps each discovered case in a Case, whose RunAsync picks FactRunner or TheoryRunner. Both
 * create a Runner for each test, and that hands the call to an Invoker. The Invoker remembers the
 * synchronisation context after the constructor and puts it back just before the body starts. Each
 * link exists only to create the next, so leaving one out brings back xunit's own behaviour for
 * the tests that pass through it.
 */
using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace TestRunner;

/// <summary>
/// xunit with one change: a test's body runs in the synchronisation context that its constructor left. xunit would wrap it, and
/// afterwards wait for ever for continuations that only a frame can run. All but <see cref="Invoker"/> is the way down to that.
/// </summary>
public sealed class SessionTestFramework(IMessageSink diagnostics) : XunitTestFramework(diagnostics)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assemblyName) =>
        new Executor(assemblyName, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Executor(AssemblyName name, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(name, sources, diagnostics)
    {
        /// <summary>
        /// Cases are wrapped only here, when they are about to run; discovery still deals in
        /// xunit's own.
        /// </summary>
        protected override void RunTestCases(
            IEnumerable<IXunitTestCase> testCases, IMessageSink sink, ITestFrameworkExecutionOptions options) =>
            base.RunTestCases([.. testCases.Select(testCase => new Case(testCase))], sink, options);
    }

    /// <summary>
    /// Passes everything but RunAsync straight to the inner case, so its ID, name and traits stay
    /// those that discovery gave it.
    /// </summary>
    private sealed class Case(IXunitTestCase inner) : IXunitTestCase
    {
        public Exception InitializationException => inner.InitializationException;

        public IMethodInfo Method => inner.Method;

        public int Timeout => inner.Timeout;

        public string DisplayName => inner.DisplayName;

        public string SkipReason => inner.SkipReason;

        public ISourceInformation SourceInformation { get => inner.SourceInformation; set => inner.SourceInformation = value; }

        public ITestMethod TestMethod => inner.TestMethod;

        public object[] TestMethodArguments => inner.TestMethodArguments;

        public Dictionary<string, List<string>> Traits => inner.Traits;

        public string UniqueID => inner.UniqueID;

        public void Serialize(IXunitSerializationInfo info) => inner.Serialize(info);

        public void Deserialize(IXunitSerializationInfo info) => inner.Deserialize(info);

        /// <summary>
        /// The first test compares the exact type because XunitTheoryTestCase derives from
        /// XunitTestCase: with "is", theories would be run as facts. A theory row that was listed
        /// ahead is a plain XunitTestCase with its arguments and takes the first way. Other kinds
        /// of case keep their own RunAsync, and so xunit's handling of the context. The runners get
        /// the inner case, so results refer to that one and not to the wrapper.
        /// </summary>
        public Task<RunSummary> RunAsync(
            IMessageSink diagnostics, IMessageBus bus, object[] fixtures, ExceptionAggregator failures, CancellationTokenSource stop) =>
            inner.GetType() == typeof(XunitTestCase) ? new FactRunner(inner, fixtures, bus, failures, stop).RunAsync()
            : inner is XunitTheoryTestCase ? new TheoryRunner(inner, fixtures, diagnostics, bus, failures, stop).RunAsync()
            : inner.RunAsync(diagnostics, bus, fixtures, failures, stop);
    }

    private sealed class FactRunner(
        IXunitTestCase test, object[] fixtures, IMessageBus bus, ExceptionAggregator failures, CancellationTokenSource stop)
        : XunitTestCaseRunner(test, test.DisplayName, test.SkipReason, fixtures, test.TestMethodArguments, bus, failures, stop)
    {
        /// <summary>
        /// The new aggregator starts with the failures so far, but what this test adds stays out of
        /// the case's own.
        /// </summary>
        protected override XunitTestRunner CreateTestRunner(
            ITest test, IMessageBus bus, Type type, object[] fixtures, MethodInfo method, object[] arguments, string skip,
            IReadOnlyList<BeforeAfterTestAttribute> hooks, ExceptionAggregator failures, CancellationTokenSource stop) =>
            new Runner(test, bus, type, fixtures, method, arguments, skip, hooks, new(failures), stop);
    }

    /// <summary>
    /// Serves theories whose rows are only enumerated at run time. The base class finds the rows
    /// and calls CreateTestRunner for each.
    /// </summary>
    private sealed class TheoryRunner(
        IXunitTestCase test, object[] fixtures, IMessageSink diagnostics, IMessageBus bus, ExceptionAggregator failures, CancellationTokenSource stop)
        : XunitTheoryTestCaseRunner(test, test.DisplayName, test.SkipReason, fixtures, diagnostics, bus, failures, stop)
    {
        /// <summary>
        /// The rows share one incoming aggregator, so without a new one for each, a failing row
        /// would make the following rows fail too.
        /// </summary>
        protected override XunitTestRunner CreateTestRunner(
            ITest test, IMessageBus bus, Type type, object[] fixtures, MethodInfo method, object[] arguments, string skip,
            IReadOnlyList<BeforeAfterTestAttribute> hooks, ExceptionAggregator failures, CancellationTokenSource stop) =>
            new Runner(test, bus, type, fixtures, method, arguments, skip, hooks, new(failures), stop);
    }

    private sealed class Runner(
        ITest test, IMessageBus bus, Type type, object[] fixtures, MethodInfo method, object[] arguments, string skip,
        IReadOnlyList<BeforeAfterTestAttribute> hooks, ExceptionAggregator failures, CancellationTokenSource stop)
        : XunitTestRunner(test, bus, type, fixtures, method, arguments, skip, hooks, failures, stop)
    {
        /// <summary>
        /// Exceptions from the test are gathered in the given aggregator, and the task's result is
        /// the time that the test took.
        /// </summary>
        protected override Task<decimal> InvokeTestMethodAsync(ExceptionAggregator failures) => new Invoker(
            Test, MessageBus, TestClass, ConstructorArguments, TestMethod, TestMethodArguments, BeforeAfterAttributes, failures, CancellationTokenSource)
            .RunAsync();
    }

    private sealed class Invoker(
        ITest test, IMessageBus bus, Type type, object[] fixtures, MethodInfo method, object[] arguments,
        IReadOnlyList<BeforeAfterTestAttribute> hooks, ExceptionAggregator failures, CancellationTokenSource stop)
        : XunitTestInvoker(test, bus, type, fixtures, method, arguments, hooks, failures, stop)
    {
        /// <summary>
        /// Belongs to a single test, as each gets its own Invoker. Null if the constructor left no
        /// context.
        /// </summary>
        private SynchronizationContext? _afterConstructor;

        protected override object CreateTestClass()
        {
            var instance = base.CreateTestClass();
            // Must be read right after the constructor has run, since xunit installs its wrapper
            // as the current context before it calls the method.
            _afterConstructor = SynchronizationContext.Current;
            return instance;
        }

        protected override object CallTestMethod(object testClassInstance)
        {
            // Has to come before the base call: an await in the body captures the context that is
            // current at that moment. Continuations then go to the constructor's context, and
            // xunit's wrapper has no pending work to wait for. A null clears the wrapper just the
            // same.
            SynchronizationContext.SetSynchronizationContext(_afterConstructor);
            return base.CallTestMethod(testClassInstance);
        }
    }
}
