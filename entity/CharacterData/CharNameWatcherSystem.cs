using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Has the player's name drawn again when the state of the character changes.</summary>
[RegisterService]
public sealed class CharNameWatcherSystem : ZSystemBase
{
    public CharNameWatcherSystem(ICharDataWatcherService character) =>
        Watcher.Watch<CharSerialize>().For(data => data.CharBase!.CharState)
            .OnChange(_ => GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(character.PlayerEntity))).AddTo(character.WatcherTree);
}
