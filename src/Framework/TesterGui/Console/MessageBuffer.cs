namespace Kestrum.TesterGui;

/// <summary>A ring of the latest messages. The console itself keeps its own in a <see cref="MessageList"/>.</summary>
public sealed class MessageBuffer(int size) : Buffer<ConsoleMessage>(size);
