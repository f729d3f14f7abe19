namespace Quilmet.ZNet;

/// <summary>
/// Work for the network thread. The data is the connection to start, the message to send, the context to run, or what is to
/// be disposed.
/// </summary>
public readonly record struct LoopEvent(EventType type, long uuid = 0, object? data = null, ZNetError err = ZNetError.None);
