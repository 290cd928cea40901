namespace ContentBuild.Frame;

/// <summary>The machine lacks something without which nearly all content is faulty: a program, or a connection.</summary>
public sealed class UnmetNeedException(string message) : Exception(message);
