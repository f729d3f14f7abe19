namespace Zproto;

public interface IMessage<T> : IBufferMessage, IDeepCloneable<T> where T : class, IMessage<T>
{
    static abstract MessageParser<T> Parser { get; }

    static abstract T Rent();

    /// <summary>Gives the message back with all that it holds, and clears the variable.</summary>
    static abstract void Return(ref T? value);
}
