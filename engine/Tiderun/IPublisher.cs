namespace Tiderun;

public interface IPublisher<T>
{
    /// <summary>Calls every handler in turn on this thread. A handler that throws is reported to <see cref="TiderunOptions.OnError"/> and does not stop the others.</summary>
    void Publish(T message);
}
