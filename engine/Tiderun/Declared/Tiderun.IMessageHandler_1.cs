/*
 * The receiving contract: one method that is handed the message.
 */
#pragma warning disable

namespace Tiderun;

public interface IMessageHandler<T> { void Handle(T message); }
