/*
 * The sending contract: one call, which gives the sender no result.
 */
#pragma warning disable

namespace Tiderun;

public interface IPublisher<T> { void Publish(T message); }
