using DAraz.ZWatcher;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The character's data, and who watches them.</summary>
public interface ICharDataWatcherService
{
    WatcherTree WatcherTree { get; }

    PlayerEnt? PlayerEntity { get; }

    /// <summary>Null before the first scene.</summary>
    CharSerialize? Data { get; }
}
