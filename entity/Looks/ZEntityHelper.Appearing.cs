/*
 * Chooses the buff and the time with which an entity appears, disappears, dies or is born.
 * TryGetDisappearCfg and TryGetAppearCfg pick the occasion from the entity's kind and state, and
 * most occasions end in TryGetShow, which prefers the entity's scene row to the global setting of
 * its kind. Bullets and ridden vehicles take their values from tables of their own. A result of
 * false means that there is no show; true may still come with buff 0.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

// How entities come into view and leave it: a buff that shows it, and for how many seconds. The scene says it for single entities,
// the global settings for kinds.
partial class ZEntityHelper
{
    /// <summary>What is seen of an entity that is removed, and for how long. 0 for nothing.</summary>
    public static bool TryGetDisappearCfg(ZEntity host, EDisappearType disappearType, out (int BuffId, float Time) ret)
    {
        ret = default;
        // The conditions belong only to the case on their own line, so EDisappearNormal applies to
        // every kind. What matches no case returns true with buff 0 and time 0.
        switch (disappearType)
        {
            case EDisappearType.EDisappearNormal:
            case EDisappearType.EDisappearDestroy when host.EntType is EEntityType.EntMonster or EEntityType.EntPet:
                return TryGetDisappearNormalCfg(host, out ret);
            // The condition does work as well: for a bullet it fills ret.Time and returns true, so
            // the case is skipped and the result is buff 0 with the bullet's delay. For others it
            // leaves 0, and the death show is looked up.
            case EDisappearType.EDisappearDead when !TryGetBulletDelayDestroyCfg(host, out ret.Time):
                return TryGetDisappearDeadCfg(host, out ret);
            case EDisappearType.EDisappearTransferLeave when host.EntType == EEntityType.EntChar:
                ret.Time = Global.ModelTransferLeaveCfg.Value;
                break;
        }
        return true;
    }

    /// <summary>
    /// In AppearDisappearCfg entry 0 is for appearing and entry 1 for disappearing.
    /// </summary>
    public static bool TryGetDisappearNormalCfg(ZEntity host, out (int BuffId, float Time) ret) => TryGetShow(host, row => row.AppearDisappearCfg, 1, out ret,
        Global.NPCModelDisAppearCfg, Global.CollectionModelDisAppearCfg, Global.SceneObjectModelDisAppearCfg, Global.ModelDisAppearCfg);

    /// <summary>
    /// DissolutionCfg is ordered likewise: entry 0 for birth, entry 1 for death.
    /// </summary>
    public static bool TryGetDisappearDeadCfg(ZEntity host, out (int BuffId, float Time) ret) => TryGetShow(host, row => row.DissolutionCfg, 1, out ret,
        Global.NPCModelDeathCfg, Global.CollectionModelDeathCfg, Global.SceneObjectModelDeathCfg, Global.ModelDissolutionCfg);

    /// <summary>For who stays there after all.</summary>
    public static void EndDissolution(ZEntity host)
    {
        // Looks up the same show as a death does, and so finds the buff to delete.
        if (TryGetDisappearDeadCfg(host, out var show))
            DeleteClientBuff(host, show.BuffId);
    }

    public static bool TryGetAppearBornCfg(ZEntity host, out (int BuffId, float Time) ret) => TryGetShow(host, row => row.DissolutionCfg, 0, out ret,
        Global.NPCModelBornCfg, Global.CollectionModelBornCfg, Global.SceneObjectModelBornCfg, Global.ModelReverseDissolutionCfg);

    public static bool TryGetAppearNormalCfg(ZEntity host, out (int BuffId, float Time) ret) => TryGetShow(host, row => row.AppearDisappearCfg, 0, out ret,
        Global.NPCModelAppearCfg, Global.CollectionModelAppearCfg, Global.SceneObjectModelAppearCfg, Global.ModelAppearCfg);

    /// <param name="isLodChange">the entity was there and comes near enough to be drawn again</param>
    public static bool TryGetAppearCfg(ZEntity host, bool isLodChange, EModelLod lodLimit, out (int BuffId, float Time) ret)
    {
        ret = default;
        if (lodLimit == EModelLod.EUi)
            return false;
        // Fields never get a show, vehicles only on a change of LOD, and characters none while
        // they are the player or teleporting.
        switch (host.EntType)
        {
            case EEntityType.EntField:
            case EEntityType.EntVehicle when !isLodChange:
            case EEntityType.EntChar when host.IsPlayer || host.StateMachine.CurrentState == EActorState.ActorStateTelePort:
                return false;
            default:
                // A monster in ActorStateBorn gets the birth show when it is new, but the normal
                // one when it merely comes near again.
                return !isLodChange && host.EntType != EEntityType.EntVehicle && host.StateMachine.CurrentState == EActorState.ActorStateBorn
                    ? TryGetAppearBornCfg(host, out ret)
                    : TryGetAppearNormalCfg(host, out ret);
        }
    }

    /// <summary>For how long a bullet stays after its end; false for what is no bullet.</summary>
    public static bool TryGetBulletDelayDestroyCfg(ZEntity host, out float ret)
    {
        ret = 0;
        if (host.EntType is not (EEntityType.EntBullet or EEntityType.EntClientBullet))
            return false;
        // A missing row and a delay of 0 both lead to the global time.
        ret = BulletTableBase.Rows.TryGetValue(host.GetAttr<int>(EAttrType.AttrId), out var row) && row.DelayDestroyTime > 0
            ? row.DelayDestroyTime : Global.BulletDelayDestroyTime;
        return true;
    }

    public static bool TryGetRideModelDisappearCfg(ZEntity entity, out (int BuffId, float Time) ret)
    {
        ret = default;
        var rideId = entity.GetRideId();
        if (rideId == 0)
            return false;
        // Entry 1 is the one for leaving, so a row with fewer than two entries falls back to the
        // global setting.
        ret = VehicleBaseTableBase.Rows.TryGetValue(rideId, out var row) && row.DissolutionCfg is { Length: > 1 } shows
            ? Of(shows[1]) : Of(Global.ModelDisAppearCfg);
        return true;
    }

    /// <summary>
    /// The column function picks the scene row's list and index the entry in it; the four numbers
    /// are the fallbacks by kind.
    /// </summary>
    static bool TryGetShow(ZEntity host, Func<IEntityConfig, Vector2Array?> column, int index, out (int BuffId, float Time) ret,
        IntNumber npc, IntNumber collection, IntNumber sceneObject, IntNumber others)
    {
        ret = default;
        if (host.EntType is EEntityType.EntZone or EEntityType.EntBullet or EEntityType.EntClientBullet or EEntityType.EntDummy or EEntityType.EntDrop)
            return false;
        // A list that is too short counts as missing: with one entry and index 1, the setting of
        // the kind is used.
        ret = SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out var row, host.EntId, host.SourceType, false)
            && column(row) is { } shows && shows.Length > index
            ? Of(shows[index])
            : Of(host.EntType switch
            {
                EEntityType.EntNpc => npc,
                EEntityType.EntCollection => collection,
                EEntityType.EntSceneObject => sceneObject,
                _ => others,
            });
        return true;
    }

    /// <summary>
    /// X is the buff and Y the seconds: (1203, 1.5) gives buff 1203 for 1.5 seconds.
    /// </summary>
    static (int, float) Of(Vector2 show) => ((int)show.X, show.Y);

    static (int, float) Of(IntNumber show) => (show.Key, show.Value);
}
