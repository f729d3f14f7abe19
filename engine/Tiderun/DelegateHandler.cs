namespace Tiderun;

sealed class DelegateHandler<T>(Action<T> handler) : IMessageHandler<T>
{
    readonly Action<T> handler = handler;

    public void Handle(T message) => handler(message);

    /// <summary>What a channel calls: the delegate itself where the handler is nothing but one.</summary>
    public static Action<T> Unwrapped(IMessageHandler<T> handler) => handler is DelegateHandler<T> own ? own.handler : handler.Handle;

    public static IMessageHandler<T> Filtered(IMessageHandler<T> handler, MessageFilter<T>[] filters)
    {
        Action<T> next = handler.Handle;
        for (var i = filters.Length - 1; i >= 0; i--)
        {
            var (filter, inner) = (filters[i], next);
            next = message => filter.Handle(message, inner);
        }
        return new DelegateHandler<T>(next);
    }
}
