/*
 * Passes the talents of the character's data on to two components of the player entity: the
 * talents themselves to one, the talent id worked out from them to the other. It is only nested in
 * the box service and shares no state with it.
 */
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

partial class CharInteractiveUuidListService
{
    /// <summary>Keeps in mind what the player has learned in each profession, and thus which talent counts.</summary>
    [RegisterService]
    public sealed class TalentWatcherSystem : ZSystemBase
    {
        public TalentWatcherSystem(ICharDataWatcherService character)
        {
            Watcher.Watch<CharSerialize>().ForDictionary(data => data.ProfessionList!.TalentList).OnInit(OnUpdate).OnChange(OnUpdate).AddTo(character.WatcherTree);

            void OnUpdate(IReadOnlyDictionary<int, ProfessionTalentInfo>? talents)
            {
                // Without a player entity there are no components to fill, and this change is
                // dropped.
                if (character.PlayerEntity is not { } player)
                    return;
                player.PureComponents.Get<PlayerTalentInfoComponent>().ProfessionTalents = talents;
                using var writer = player.PureComponents.Write<PlayerTalentComponent>();
                // The id is built anew from the whole map each time, not from the single entry
                // that changed.
                writer.Value.TalentID = ZBattleUtils.BuildTalentId(player, talents);
            }
        }
    }
}
