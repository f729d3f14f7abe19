namespace Tiderun;

/// <summary>Stands before a handler: passes a message on, changed or not, or keeps it.</summary>
public abstract class MessageFilter<T>
{
    public abstract void Handle(T message, Action<T> next);
}
