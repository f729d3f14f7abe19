using System.Collections.Concurrent;

namespace Zproto;

/// <summary>Messages by their type, for code that knows it only as a type parameter.</summary>
public static partial class MessageCreator
{
    static readonly ConcurrentDictionary<Type, object?> parserDict_ = new();

    /// <summary>A rented message, or null when the type is none of the registered ones.</summary>
    public static M? Rent<M>() where M : class, IBufferMessage => rentDict_.TryGetValue(typeof(M), out var rent) ? rent() as M : null;

    public static void Return<M>(ref M? message) where M : class, IBufferMessage
    {
        message!.Recycle();
        message = null;
    }

    /// <summary>The type's message parser, or null when it has none.</summary>
    public static object? GetParser(Type type) =>
        parserDict_.GetOrAdd(type, static t => t.GetProperty("Parser")?.GetValue(null));

    public static MessageParser<M>? GetParser<M>() where M : class, IMessage<M> => GetParser(typeof(M)) as MessageParser<M>;
}
