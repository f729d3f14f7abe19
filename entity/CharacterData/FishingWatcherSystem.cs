/*
 * Copies the rod from the character's fishing settings into a component of the player entity. The
 * settings name the rod by uuid, so the item service turns it into a config id first. One handler
 * serves both the first set of data and later changes.
 */
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps in mind which rod the player fishes with.</summary>
[RegisterService]
public sealed class FishingWatcherSystem : ZSystemBase
{
    public FishingWatcherSystem(ICharDataWatcherService character, IItemDataService items)
    {
        Watcher.Watch<CharSerialize>().For(data => data.FishSetting).OnInit(OnFishingDataChange).OnChange(OnFishingDataChange).AddTo(character.WatcherTree);

        void OnFishingDataChange(FishSetting? setting)
        {
            if (character.PlayerEntity is not { } player)
                return;
            // Zero stands for no rod, and stays if there are no settings or their uuid is 0. A
            // uuid that no package holds gives 0 as well, so the result of the lookup need not be
            // checked, and no error is logged.
            var rod = 0;
            if (setting is { RodUuid: not 0 })
                items.TryGetItemIdByUuid((long)setting.RodUuid, out rod, false);
            // Other fishing settings can change while the rod stays, so the component is written,
            // and its watchers told, only for a different rod.
            if (rod == player.PureComponents.Get<PlayerFishingRodComponent>().RodId)
                return;
            using var writer = player.PureComponents.Write<PlayerFishingRodComponent>(WriteNotify.Now);
            writer.Value.RodId = rod;
        }
    }
}
