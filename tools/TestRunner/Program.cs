using TestRunner;

switch (args)
{
    case [Worker.Option, var project, var word]:
        Worker.Serve(project, word);

        // A thread that a test has left behind must not keep the process.
        Environment.Exit(0);
        return 0;
    case [var artifacts, var word, .. var projects] when projects.Length > 0:
        return TestRun.Of(artifacts, word, projects) ? 0 : 1;
    default:
        Console.Error.WriteLine("usage: TestRunner ARTIFACTS WORD PROJECT...   ./test builds the projects and calls this");
        return 2;
}
