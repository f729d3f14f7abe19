/*
 * The listening contract: whoever subscribes holds the IDisposable that ends it.
 */
#pragma warning disable

namespace Tiderun;

public interface ISubscriber<T> { IDisposable Subscribe(IMessageHandler<T> h, params MessageFilter<T>[] filters); }
