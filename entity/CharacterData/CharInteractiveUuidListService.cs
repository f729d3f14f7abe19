/*
 * Tells whether a box is still open to this player alone, by comparing the end time kept for its
 * uuid with the server's time. The answer is read from the character's data at each call. A watch
 * on the box data publishes a condition event, so that whoever depends on the answer can ask
 * again.
 */
using DAraz.ZWatcher;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Boxes that only this player can open, for a time.</summary>
[RegisterService]
public sealed partial class CharInteractiveUuidListService : ICharInteractiveUuidListService
{
    readonly ICharDataWatcherService character;

    public CharInteractiveUuidListService(ICharDataWatcherService character)
    {
        this.character = character;
        // The handler ignores the boxes it is given, as listeners get only the kind of condition.
        Watcher.Watch<CharSerialize>().For(data => data.PlayerBox).OnInit(OnUpdate).OnChange(OnUpdate).AddTo(character.WatcherTree);

        static void OnUpdate(PlayerBox? boxes) =>
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeInteractionUuidList, 0));
    }

    public bool CheckHasUuid(long uuid)
    {
        // The first scene that holds the uuid decides. The end itself no longer counts: with an
        // end of 6, a server time of 5999 passes and 6000 does not.
        if (character.Data?.PlayerBox is { } boxes)
            foreach (var scene in boxes.Scenes.Values)
                if (scene.Boxs.TryGetValue(uuid, out var end))
                    return ZServerTime.Instance.GetServerTime() / 1000 < end;
        return false;
    }
}
