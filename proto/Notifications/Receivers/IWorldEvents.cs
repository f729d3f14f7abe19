using Orvex.ZGame;

namespace Zservice;

/// <summary>Events that concern the world as a whole.</summary>
public interface IWorldEvents
{
    void RegWorldEvent(EEventLocalType type, Action handler);

    void RegWorldEvent<T>(EEventLocalType type, Action<T> handler);

    void FireWorldEvent(EEventLocalType type);

    void FireWorldEvent<T>(EEventLocalType type, T argument);
}
