using Orvex.ZGame;

namespace Zservice;

/// <summary>Events that concern the world as a whole. Handlers are called in the order in which they were added.</summary>
public sealed class WorldEvents
{
    readonly Dictionary<EEventLocalType, Delegate> handlers = [];

    public void RegWorldEvent(EEventLocalType type, Action handler) => Add(type, handler);

    public void RegWorldEvent<T>(EEventLocalType type, Action<T> handler) => Add(type, handler);

    public void FireWorldEvent(EEventLocalType type) => ((Action?)handlers.GetValueOrDefault(type))?.Invoke();

    public void FireWorldEvent<T>(EEventLocalType type, T argument) => ((Action<T>?)handlers.GetValueOrDefault(type))?.Invoke(argument);

    void Add(EEventLocalType type, Delegate handler) => handlers[type] = Delegate.Combine(handlers.GetValueOrDefault(type), handler);
}
