/*
 * Joins sending and disposal in one contract, for a sender that owns its channel.
 */
#pragma warning disable

namespace Tiderun;

public interface IDisposablePublisher<T> : IPublisher<T>, IDisposable { }
