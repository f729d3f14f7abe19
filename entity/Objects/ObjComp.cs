/*
 * Turns the state of a world object into what is seen of it. A state comes from the server through
 * OnObjStateChanged or is found by CheckAllStatusTransition from configured conditions; both end
 * in SwitchShowState, which swaps the client buffs and writes the show state.
 * OnObjStateEnumChanged takes the meaning of that state and shows, hides, kills or removes the
 * object, partly by timers, which OnDestroy cancels.
 */
using DAraz;
using DAraz.Pool.Collections;
using DAraz.Timer;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>Shows the state of a world object: whether it is there to be seen and hit, and how it goes on by itself to the next state.</summary>
public sealed class ObjComp : ZComponent
{
    /// <summary>
    /// None means that no state is shown yet. Checked, Counted and CountedByKind are the kinds
    /// IsMet looks for in the first number of a condition.
    /// </summary>
    const int None = -1, MostSteps = 10, Counted = 2, CountedByKind = 3, Checked = 1;

    /// <summary>
    /// The callbacks capture nothing and get the entity handed in, so one delegate of each serves
    /// all objects.
    /// </summary>
    static readonly ZTimerCallback1<ZEntity> disappear = static entity => entity.Disappear(EDisappearType.EDisappearDead);
    static readonly ZTimerCallback1<ZEntity> hide = static entity => ZEntityHelper.SetModelVisible(entity, false, EVisibleSource.EObjState);
    static readonly ZTimerCallback1<ZEntity> remove = static entity => ZClientEntityMgr.Instance.RemoveClientEntity(entity.Uuid, EDisappearType.EDisappearDead);

    /// <summary>
    /// 0 means that no timer has been scheduled.
    /// </summary>
    ulong delayDisappearTimer_, delayTransitionTimer_;
    int curShowState_ = None;

    public override void OnDestroy()
    {
        CancelTimers();
        // The next state then counts as a first one again and is shown without a transition buff.
        curShowState_ = None;
    }

    /// <summary>The server has set another state.</summary>
    public void OnObjStateChanged()
    {
        if (Host.Uuid != 0)
            SwitchShowState(Host.PureComponents.Get<AttrObjStateComponent>().State);
    }

    /// <summary>Goes on to the next state as long as the conditions of one are met.</summary>
    public void CheckAllStatusTransition()
    {
        // The steps are taken in a local variable and shown once at the end, so states passed
        // through leave no buffs. If 1 leads to 2 and 2 back to 1, ten steps are taken from 1, the
        // eleventh logs the error, and the state reached, 1, stays.
        var state = curShowState_;
        for (var steps = 0; TryGetNext(state, out var next); state = next)
            if (++steps > MostSteps)
            {
                ZDebug.LogError("表现状态的自流转超过了10次，请检查是否存在循环链路，uuid={0} nowShowState={1}", Host.Uuid, state);
                break;
            }
        SwitchShowState(state);
    }

    public void SwitchShowState(int showState)
    {
        if (showState == curShowState_)
            return;
        ShowBuffs(curShowState_, showState);
        curShowState_ = showState;
        using var shown = Host.PureComponents.Write<AttrObjShowStateComponent>();
        shown.Value.ShowState = showState;
    }

    /// <summary>What the state means for the object has changed.</summary>
    public void OnObjStateEnumChanged(bool isInit, EObjStateEnum lastStateEnum)
    {
        var state = Host.PureComponents.Get<AttrObjShowStateComponent>().LogicStateEnum;
        // Server objects are only hidden, client objects are removed. A source that fits neither
        // test changes nothing.
        if (Host.SourceType == EEntitySourceType.EntitySourceServer)
            ShowServerObject(state, isInit, lastStateEnum);
        else if (Host.SourceType <= EEntitySourceType.EntitySourceScene)
            ShowClientObject(state, isInit);
    }

    /// <summary>Each state looks as its buff does. On the way from another state a buff of its own may come first, which knows the next one.</summary>
    void ShowBuffs(int last, int state)
    {
        if (!TryGetRow(out var row))
            return;
        // Both buffs of the old state are deleted, as the transition buff may still run or may
        // have given way to the other already.
        if (last != None && row.TryGetShowStateInfo(last, out var oldBuff, out var oldWay))
        {
            ZEntityHelper.DeleteClientBuff(Host, oldWay);
            ZEntityHelper.DeleteClientBuff(Host, oldBuff);
        }
        if (!row.TryGetShowStateInfo(state, out var buff, out var way))
            return;
        // A first state has nothing to come from and takes its own buff at once, as does a state
        // whose transition buff is 0.
        if (last != None && way != 0)
            ZEntityHelper.AddClientBuff(Host, way, buff);
        else
            ZEntityHelper.AddClientBuff(Host, buff);
    }

    void ShowServerObject(EObjStateEnum state, bool isInit, EObjStateEnum last)
    {
        switch (state)
        {
            case EObjStateEnum.EObjStateInteractive or EObjStateEnum.EObjStateNotInteractive:
                CancelTimers();
                ZEntityHelper.SetModelVisible(Host, true, EVisibleSource.EObjState);
                // Only an object that was invisible has to have its dissolution ended and to
                // appear anew.
                if (last != EObjStateEnum.EObjStateNotVisible)
                    break;
                ZEntityHelper.EndDissolution(Host);
                Host.Appear(EAppearType.EAppearNull);
                break;
            // An object that starts out invisible has nothing to play, so it is hidden without
            // delay.
            case EObjStateEnum.EObjStateNotVisible when isInit:
                hide(Host);
                break;
            case EObjStateEnum.EObjStateNotVisible:
                CancelTimers();
                var delay = getTransitionDelayTime();
                // It goes in two steps: with a delay of 2 seconds and a removal time of 1.5, it
                // disappears after 2 and is hidden after 3.5. With no delay at all, both run here
                // in this order.
                After(ref delayTransitionTimer_, delay, disappear);
                After(ref delayDisappearTimer_, delay + ZEntityMgr.Instance.GetDelayRemoveTime(Host, EDisappearType.EDisappearDead), hide);
                break;
        }
    }

    void ShowClientObject(EObjStateEnum state, bool isInit)
    {
        // A removal still waiting from an earlier state must not strike the object in its new one.
        CancelTimers();
        // On creation the delay is 0, so the object is removed within this call.
        if (state is EObjStateEnum.EObjStateInvalid or EObjStateEnum.EObjStateNotVisible)
            After(ref delayTransitionTimer_, isInit ? 0 : getTransitionDelayTime(), remove);
        else if (state == EObjStateEnum.EObjStateDead)
        {
            // With a control the dead state takes over; without one there is nothing to play it,
            // and the object is removed directly.
            if (Host.CtrlCompBase is { } control)
                control.ForceSwitchState(EActorState.ActorStateDead);
            else
                remove(Host);
        }
        Host.SetAttr(EAttrType.AttrCantHit, state == EObjStateEnum.EObjStateBattle ? 1 : 0);
    }

    void After(ref ulong timer, float seconds, ZTimerCallback1<ZEntity> callback)
    {
        // Seconds become whole milliseconds, so 1.25 gives 1250. At 0 or less the callback runs
        // before this method returns, and the timer id is left as it was.
        if (seconds > 0)
            timer = ZTimer.GloabalTimer.Schedule(callback, Host, (ulong)(seconds * 1000));
        else
            callback(Host);
    }

    void CancelTimers()
    {
        if (delayDisappearTimer_ != 0)
            ZTimer.GloabalTimer.Cancel(ref delayDisappearTimer_);
        if (delayTransitionTimer_ != 0)
            ZTimer.GloabalTimer.Cancel(ref delayTransitionTimer_);
    }

    /// <summary>How long the effect lasts with which the object leaves its state.</summary>
    float getTransitionDelayTime()
    {
        // Looks up the transition buff of the show state now in the component. An entity type not
        // listed, or a missing row, state or buff, gives 0, which means no delay.
        if (Host.EntType is not (EEntityType.EntSceneObject or EEntityType.EntDummy or EEntityType.EntDrop or EEntityType.EntField or EEntityType.EntTrap or EEntityType.EntCollection)
            || !TryGetRow(out var row) || !row.TryGetShowStateInfo(Host.PureComponents.Get<AttrObjShowStateComponent>().ShowState, out _, out var buffId)
            || !BuffTableBase.Rows.TryGetValue(buffId, out var buff, false))
            return 0;
        // The second number of the first entry is the time in seconds, and 0 is valid. An entry
        // that is missing, too short or negative is logged and counts as 0.
        if (buff.DestroyParam is { Length: > 0 } ends && ends[0] is { Length: > 1 } end && end[1] >= 0)
            return end[1];
        ZDebug.LogError("非法的流转Buff配置，销毁时间非法, buffId={0}, entId={1}, entType={2}", buffId, Host.EntId, Host.EntType);
        return 0;
    }

    bool TryGetNext(int state, out int next)
    {
        next = state;
        if (!TryGetRow(out var row) || !row.TryGetValueShowStateCondition(state, out var targets))
            return false;
        // The ways to a target are alternatives, while the conditions within one way must all be
        // met. The first way that fits wins, so the order in the configuration decides.
        foreach (var (target, ways) in targets)
            foreach (var conditions in ways)
                if (AreMet(conditions))
                {
                    next = target;
                    return true;
                }
        return false;
    }

    bool TryGetRow(out IEntityConfig row) => SceneConfigMgr.Instance.TryGetEntityRow(Host.ConfigUuid, out row!, Host.EntId, Host.SourceType, false);

    bool AreMet(WritableInt32Table conditions)
    {
        foreach (var condition in conditions)
            if (!IsMet(condition))
                return false;
        // A way without conditions gets here at once and is open.
        return true;
    }

    bool IsMet(WritableInt32Array condition)
    {
        // An empty condition counts as kind 0 and, like any kind not listed, is met.
        switch (condition.Length > 0 ? condition[0] : 0)
        {
            case Checked:
                return ZConditionMgr.Instance.CheckSingleCondition(condition, Host.Uuid, 1, false);
            case Counted:
                // Server objects use the counter sent to them, others their own interactions, or 0
                // without that component. The condition {2, 3} needs a count of 3; without a
                // second number 1 is enough.
                var count = Host.SourceType == EEntitySourceType.EntitySourceServer ? Host.GetAttr<int>(EAttrType.AttrObjCounter) : Interactions?.InteractionAllCount ?? 0;
                return count >= (condition.Length > 1 ? condition[1] : 1);
            case CountedByKind:
                var counts = Interactions?.InteractionCount;
                // The condition {3, 7, 2} is met once kind 7 has been counted twice. Without the
                // third number once is enough; without a kind it is not met.
                return condition.Length > 1 && (counts != null && counts.TryGetValue(condition[1], out var done) ? done : 0) >= (condition.Length > 2 ? condition[2] : 1);
            default:
                return true;
        }
    }

    InteractionComponent? Interactions => Host.PureComponents.Has<InteractionComponent>() ? Host.PureComponents.Get<InteractionComponent>() : null;
}
