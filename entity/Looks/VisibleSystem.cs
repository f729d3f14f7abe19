/*
 * Decides on every tick whether followers and vehicles can be seen, and hands the result to
 * ZEntityHelper. For pets and following bullets of a character, IsVisible compares server times,
 * and IsOutCombatHide in PureFollowerComponent remembers the last result, so that only changes
 * have an effect. Vehicles have no such memory: their state is worked out from the passengers and
 * set anew each time.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Hides followers while their summoner has been out of combat for some time, and vehicles while nobody on them can be seen.
/// </summary>
[RegisterService]
public sealed class VisibleSystem(IPureEntityQuery<PureFollowerComponent> query, IPureEntityQuery<VehicleEntityTag> vehicleQuery) : ZSystemBase, ITickable
{
    readonly Global global_ = ZGlobalMgr<Global>.Instance;

    public void Tick()
    {
        foreach (var aspect in query)
            if (aspect.Entity is ZEntity follower && ZEntityHelper.GetEntityNeedUpdate(follower)
                && follower.TopSummoner is { EntType: EEntityType.EntChar } summoner
                && follower is PetEnt or BulletEnt { IsFollow: true } or ClientBulletEnt { IsFollow: true })
                Update(follower, summoner, ref follower.PureComponents.Get<PureFollowerComponent>());

        // A vehicle for which no passenger list is found keeps its state; an empty list hides it.
        foreach (var aspect in vehicleQuery)
            if (aspect.Entity is ZEntity vehicle && ZEntityHelper.GetVehiclePassengers(vehicle) is { } passengers)
                Update(vehicle, passengers);
    }

    void Update(ZEntity follower, ZEntity summoner, ref PureFollowerComponent state)
    {
        // IsOutCombatHide holds the opposite of visible, so the two are equal only after a change:
        // visible true while the flag is still true means that the follower must be shown again.
        var visible = IsVisible(follower, summoner);
        // Others hide followers too: only a change is passed on.
        if (visible != state.IsOutCombatHide)
            return;
        state.IsOutCombatHide = !visible;
        ZEntityHelper.SetModelVisible(follower, visible, EVisibleSource.EOutCombat);
        // Only a follower that has just become visible is moved to its summoner. A pet must also
        // be in EForceFollow and in its default state; a bullet needs no more than a mover.
        if (!visible || follower is PetEnt pet && (pet.FollowType != EPetFollowType.EForceFollow || pet.StateMachine.CurrentState != EActorState.ActorStateDefault)
            || follower.MoveModuleComp?.MoveComp is not { } mover)
            return;
        // The offset is turned with the summoner: (0, 0, 2) is 2 units along the summoner's own Z
        // axis, whichever way it faces.
        var place = summoner.GetLocalAttrVirtualPos() + summoner.GetLocalAttrVirtualRot() * follower.GetAttr<Vector3>(EAttrType.AttrOffset);
        mover.SimpleMove(place, isStickGround: false, isCheckWater: false, extDetectDis: 0);
        mover.SimpleMoveGo(false);
    }

    bool IsVisible(ZEntity follower, ZEntity summoner)
    {
        ref readonly var combat = ref summoner.PureComponents.Read<CombatStateComponent>().Value;
        var now = ZServerTime.Instance.GetServerTime();
        // With a hide time of 5000 and combat left at 10000, this holds up to 14999 and fails from
        // 15000 on.
        if (combat.InCombat || now - combat.ExitTime < global_.PetOutCombatHideTime)
            return true;
        // A new pet shows itself, unless it is always there.
        return follower.PureComponents.TryGetCreateTime(out var createTime) && now - createTime < global_.PetOutCombatHideTime
            && follower.PureComponents.TryGetIsResident(out var isResident) && !isResident;
    }

    static void Update(ZEntity vehicle, ZList<PassengerInfo> passengers)
    {
        // Both begin as false and one passenger is enough to turn each true, so a vehicle is
        // hidden when it has no passengers or none of them is found as an entity.
        var (visible, rendered) = (false, false);
        foreach (var passenger in passengers)
            if (ZEntityMgr.Instance.TryGetEntity(passenger.Uuid, out var entity))
            {
                visible |= !entity.GetAttr<bool>(EAttrModelType.EModelInvisible);
                rendered |= !entity.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);
            }
        ZEntityHelper.SetModelVisible(vehicle, visible, EVisibleSource.ECommon);
        // With the default arguments this also reaches the vehicle's effects and summons.
        ZEntityHelper.SetModelRenderVisible(vehicle, rendered, EVisibleSource.ECommon);
    }
}
