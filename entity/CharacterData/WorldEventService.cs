/*
 * Tells whether a world event is among those in the character's data, and publishes a condition
 * event when their map changes, so that listeners can ask again.
 */
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What goes on in the world for this player.</summary>
[RegisterService]
public sealed class WorldEventService : IWorldEventService
{
    readonly ICharDataWatcherService character;

    public WorldEventService(ICharDataWatcherService character)
    {
        this.character = character;
        Watcher.Watch<CharSerialize>().ForDictionary(data => data.WorldEventMap!.EventMap)
            .OnChange(_ => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeWorldEventExist, 0)))
            .AddTo(character.WatcherTree);
    }

    /// <summary>
    /// The key alone decides, and the event's own content is not looked at. Missing data give
    /// false.
    /// </summary>
    public bool CheckWorldEventIdExist(uint id) => character.Data?.WorldEventMap?.EventMap.ContainsKey(id) == true;
}
