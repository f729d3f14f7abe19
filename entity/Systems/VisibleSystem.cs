/*
 * Goes through two queries each tick. Followers whose top summoner is a character are judged by
 * that summoner's combat state and, for pets, by their age; IsOutCombatHide in the follower's
 * component keeps the last result, so the model is touched only when it turns. Vehicles are worked
 * out anew from their passengers each tick and keep no such record.
 */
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
        // Bullets take part only if they follow, and a follower not marked for update keeps its
        // last visibility.
        foreach (var aspect in query)
            if (aspect.Entity is IActor { TopSummoner: { EntType: EEntityType.EntChar } summoner } follower
                && follower.PureComponents.Read<ZPureUpdateTag>().Value.NeedUpdate
                && (follower.EntType is not (EEntityType.EntBullet or EEntityType.EntClientBullet) || follower.IsFollow))
                Update(follower, summoner, ref follower.PureComponents.Get<PureFollowerComponent>());

        foreach (var aspect in vehicleQuery)
            if (aspect.Entity is IActor { Passengers: { } passengers } vehicle)
                Update(vehicle, passengers);
    }

    void Update(IActor follower, IActor summoner, ref PureFollowerComponent state)
    {
        // At rest the two flags are opposites, so equal values mean a turn: both true is a hidden
        // follower that has to appear.
        var visible = IsVisible(follower, summoner);
        // Others hide followers too: only a change is passed on.
        if (visible != state.IsOutCombatHide)
            return;
        state.IsOutCombatHide = !visible;
        follower.SetModelVisible(visible, EVisibleSource.EOutCombat);
        // A follower that reappears is put at the summoner's position plus its offset, turned with
        // the summoner. A pet is placed only if it follows and is in the default state.
        if (visible && (follower.EntType != EEntityType.EntPet || follower is { IsFollow: true, State: EActorState.ActorStateDefault }))
            follower.PlaceAt(
                summoner.PureComponents.Read<LocalAttrVirtualPosComponent>().Value.Value
                + summoner.PureComponents.Read<LocalAttrVirtualRotComponent>().Value.Value * follower.GetAttr<Vector3>(EAttrType.AttrOffset, checkInherit: true));
    }

    bool IsVisible(IActor follower, IActor summoner)
    {
        ref readonly var combat = ref summoner.PureComponents.Read<CombatStateComponent>().Value;
        var now = ZServerTime.Instance.GetServerTime();
        // With a hide time of 5000 and combat left at 20000, followers stay visible up to 24999
        // and lose this reason at 25000.
        if (combat.InCombat || now - combat.ExitTime < global_.PetOutCombatHideTime)
            return true;
        // A new pet shows itself, unless it is always there.
        return follower.EntType == EEntityType.EntPet
            && follower.PureComponents.TryGetCreateTime(out var createTime) && now - createTime < global_.PetOutCombatHideTime
            && follower.PureComponents.TryGetIsResident(out var isResident) && !isResident;
    }

    static void Update(IActor vehicle, IReadOnlyList<IActor> passengers)
    {
        // Both start as false, so a vehicle with an empty list is hidden, and one visible
        // passenger is enough to show it. Model and render visibility are gathered apart and may
        // differ.
        var (visible, rendered) = (false, false);
        for (var i = 0; i < passengers.Count; i++)
        {
            visible |= !passengers[i].GetAttr<bool>(EAttrModelType.EModelInvisible);
            rendered |= !passengers[i].GetAttr<bool>(EAttrModelType.EModelRenderInvisible);
        }
        vehicle.SetModelVisible(visible, EVisibleSource.ECommon);
        vehicle.SetModelRenderVisible(rendered, EVisibleSource.ECommon);
    }
}
