/*
 * Makes a message handler of a plain delegate, and folds a row of filters around a handler so that
 * the whole chain is one delegate again.
 */
namespace Tiderun;

sealed class DelegateHandler<T>(Action<T> handler) : IMessageHandler<T>
{
    /// <summary>
    /// Open to MessageChannel.Subscribe, which stores this delegate itself and so saves a call
    /// through Handle on each message.
    /// </summary>
    public readonly Action<T> Handler = handler;

    public void Handle(T message) => Handler(message);

    public static IMessageHandler<T> Filtered(IMessageHandler<T> handler, MessageFilter<T>[] filters)
    {
        Action<T> next = handler.Handle;
        // Built from the inside out: with filters A and B, B is put around the handler first and A
        // around B, so a message meets A, then B, then the handler.
        for (var i = filters.Length - 1; i >= 0; i--)
        {
            // Copies for this turn alone. A lambda that captured next itself would later find the
            // outermost delegate there and call itself without end.
            var (filter, inner) = (filters[i], next);
            next = message => filter.Handle(message, inner);
        }
        return new DelegateHandler<T>(next);
    }
}
