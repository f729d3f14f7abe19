namespace Tiderun;

/// <summary>The sending end of a private channel. Disposing it ends the channel.</summary>
public interface IDisposablePublisher<T> : IPublisher<T>, IDisposable;
