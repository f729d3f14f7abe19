namespace Tiderun;

public interface ISubscriber<T>
{
    /// <summary>Disposing the result ends the subscription. The first filter is the outermost.</summary>
    IDisposable Subscribe(IMessageHandler<T> handler, params MessageFilter<T>[] filters);
}
