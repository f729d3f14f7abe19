/*
 * Keeps the default state of a body in step with riding, battle show and way point movement.
 * Component events and the refresh message lead to setDefaultState, which stores its choice in an
 * attribute and in the body. A battle show change then goes on to the put-away and draw
 * animations, so the default is settled before they are asked for.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Chooses how a body stands when nothing else is asked of it, and lets it draw and put away its weapon.</summary>
[RegisterService]
public sealed class ModelInBattleShowAttrWatcherSystem : ZSystemBase
{
    public ModelInBattleShowAttrWatcherSystem(IPureEntityQuery<ModelAttrModelInBattleShowComponent> battleQuery, IPureEntityQuery<ModelAttrUseWayPointMoveAnimComponent> wayPointQuery,
        ISubscriber<RefreshModelDefaultAnimStateEvent> refresh)
    {
        battleQuery.FollowCreation(this, setDefaultState);
        battleQuery.Subscribe<PureComponentChangedEvent<ModelAttrModelInBattleShowComponent>>(change =>
        {
            if (change.Aspect.Entity is not ZModel model)
                return;
            setDefaultState(model);
            playToNormal(model);
            playToHold(model);
        }).DisposeWith(this);
        wayPointQuery.Subscribe<PureComponentChangedEvent<ModelAttrUseWayPointMoveAnimComponent>>(change =>
        {
            if (change.Aspect.Entity is ZModel model)
                setDefaultState(model);
        }).DisposeWith(this);
        refresh.Subscribe(message =>
        {
            if (message.Model is { } model)
                setDefaultState(model);
        }).DisposeWith(this);
    }

    static void setDefaultState(ZModel model)
    {
        if (model.AnimComp is not { } body)
            return;
        // Runs before the comparison below, so the fade is refreshed even if the state stays the
        // same.
        body.RefreshDefaultFade();
        // The first match wins: a vehicle or a rider in any stage but ERideUp, then battle, then
        // way point, then idle. A rider still in ERideUp with battle show on thus gets
        // EBattleIdle.
        var state = model.IsVehicleModel || model.Host is { } host && host.GetAttrRideId() != 0 && host.GetRideStage() != ERideStage.ERideUp ? EAnimBase.ERideIdle
            : IsInBattleShow(model) ? EAnimBase.EBattleIdle
            : model.PureComponents.Has<ModelAttrUseWayPointMoveAnimComponent>() && model.PureComponents.Get<ModelAttrUseWayPointMoveAnimComponent>().Value ? EAnimBase.EWayPointMove
            : EAnimBase.EIdle;
        // The attribute remembers the last choice; without this check a repeated event would set
        // and play the same state again.
        if ((int)state == model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState))
            return;
        model.SetAttr(EAttrModelType.EModelDefaultAnimState, (int)state);
        var wasStanding = body.SetDefaultState(state);
        // A high level animation is replaced only if it consists of just the new default state;
        // otherwise the result of SetDefaultState decides.
        if (model.IsPlayingHighLevelAnim() ? model.GetHighestAnimBase() is { states.Count: 1 } data && data.states[0] == state : wasStanding)
            model.SetAttrAnimBase(AnimBaseData.Rent(state, -1, default));
    }

    static bool IsInBattleShow(ZModel model) => model.PureComponents.Has<ModelAttrModelInBattleShowComponent>() && model.GetAttrModelInBattleShow();

    static bool HasWeapon(ZModel model) => model.GetAttr<int>(EAttrLocalType.EWeaponId) > 0;

    /// <summary>
    /// Movement is read from the host, so a model without one counts as standing.
    /// </summary>
    static bool IsMoving(ZModel model) => model.Host is { } host && host.GetLocalAttrVirtualMoveType() != EMoveType.MoveIdle;

    static void playToNormal(ZModel model)
    {
        // An upper animation that is already playing is not cut short by putting the weapon away.
        if (!IsInBattleShow(model) && HasWeapon(model) && model.AnimComp is { ControllerState.IsPlayingUpper: false } body)
            body.PlayUpperState(IsMoving(model) ? EAnimUpper.EMoveToNormal : EAnimUpper.EToNormal, -1, default, -1, false, -1);
    }

    static void playToHold(ZModel model)
    {
        if (model.Host == null || !HasWeapon(model) || !model.GetAttrIsHoldWeapon() || model.AnimComp == null)
            return;
        var states = ZList<EAnimBase>.Rent(2);
        // A moving host gives EBattleToDrawMove and then EBattleRun, a standing one EBattleToDraw
        // and then EBattleIdle.
        states.Add(IsMoving(model) ? EAnimBase.EBattleToDrawMove : EAnimBase.EBattleToDraw);
        states.Add(IsMoving(model) ? EAnimBase.EBattleRun : EAnimBase.EBattleIdle);
        model.SetAttrAnimBase(AnimBaseData.Rent(states, -1, null, false));
        ZList.Return(ref states!);
    }
}
