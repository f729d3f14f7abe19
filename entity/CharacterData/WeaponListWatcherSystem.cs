/*
 * Watches the character's list of professions, at the start and on changes; the handler reads the
 * player entity but stores and publishes nothing.
 */
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class WeaponListWatcherSystem : ZSystemBase
{
    public WeaponListWatcherSystem(ICharDataWatcherService character)
    {
        Watcher.Watch<CharSerialize>().For(data => data.ProfessionList).OnInit(OnUpdate).OnChange(OnUpdate).AddTo(character.WatcherTree);

        void OnUpdate(ProfessionList? professions) => _ = character.PlayerEntity;
    }
}
