/*
 * A filter gets the rest of the chain as next; not calling it keeps the message back.
 */
#pragma warning disable

namespace Tiderun;

public abstract class MessageFilter<T> { public abstract void Handle(T message, Action<T> next); }
