/*
 * Checks the player against rings on each Update, and against registered zones when a scene is
 * entered or left. A ring calls its own callback when the player's side changes. For the zones, a
 * capsule of the player's size is overlapped with the trigger layer, and the owners of the
 * colliders found are told through OnTriggerFromOther. Rings and zones are kept by id until they
 * are removed or UnInit clears them.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>Tells zones of the player where physics doesn't: rings, and scenes in which he appears or disappears on the spot.</summary>
public sealed class ZClientLogicTriggerMgr : ZSingleton<ZClientLogicTriggerMgr>, ISceneZones, ILifecycle, IUpdate, ISceneLifecycle
{
    const int MostZones = 64;

    readonly Dictionary<long, RingZoneTriggerData> ringTriggerDict_ = [];
    readonly Dictionary<long, ZoneLogicTrigger> clentTriggers_ = [];
    /// <summary>
    /// Reused by each overlap query, which can report at most 64 colliders.
    /// </summary>
    readonly Collider?[] found = new Collider?[MostZones];

    public void Init() { }

    public void UnInit()
    {
        ringTriggerDict_.Clear();
        clentTriggers_.Clear();
    }

    public void Update(float deltaTime)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        foreach (var (_, ring) in ringTriggerDict_)
            ring.CheckTrigger(player);
    }

    /// <summary>Zones that are loaded later look for themselves.</summary>
    public void OnEnterScene(int sceneId)
    {
        ZoneSetComp.InDebugMode = false;
        handleEnterOrLeaveEvent(true);
    }

    public void OnLeaveScene() => handleEnterOrLeaveEvent(false);

    public void OnClientEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>
    /// A second zone under the same id replaces the first, whereas AddRingTrigger throws on an id
    /// already in use.
    /// </summary>
    public void AddLogicTrigger(long id, ZoneLogicTrigger trigger) => clentTriggers_[id] = trigger;

    public void RemoveClientLogicTrigger(long id) => clentTriggers_.Remove(id);

    /// <param name="param">outer and inner diameter, and height</param>
    public void AddRingTrigger(long id, Vector3 pos, Vector3 param, Action<bool> onTrigger) => ringTriggerDict_.Add(id, new(pos, param, onTrigger));

    public void RemoveRingTrigger(long id) => ringTriggerDict_.Remove(id);

    bool ISceneZones.IsPlayerInZone(int zoneUid) => ZoneLogicTrigger.IsPlayerInZone(zoneUid);

    void handleEnterOrLeaveEvent(bool state)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { Model: { } model } player || PhysxContext.DefaultScene is not { } scene)
            return;
        var (radius, height) = (model.GetAttrGoRadius(), model.GetAttrLogicHeight());
        var feet = player.GetLocalAttrVirtualPos();
        // The two points are the centres of the round ends, one radius in from feet and head: with
        // radius 0.5 and height 2 they lie 0.5 and 1.5 above the feet.
        var count = scene.OverlapCapsule(feet + Vector3.Up * radius, feet + Vector3.Up * (height - radius), radius, ZLayerUtils.LAYER_MASK_LOGICTRIGGER, true, found);
        for (var i = 0; i < count; i++)
        {
            // Goes over a copy, since a zone that is told may add or remove zones. A zone is told
            // once for each of its colliders that was found.
            if (found[i] is { } collider && PhysxExt.GetTransform(collider) is { } place)
                foreach (var trigger in clentTriggers_.Values.ToArray())
                    if (trigger && place.IsChildOf(trigger.Transform))
                        trigger.OnTriggerFromOther(state);
            // Emptied so that the array doesn't hold on to colliders between queries.
            found[i] = null;
        }
    }
}
