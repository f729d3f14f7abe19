/*
 * Plays actions and faces on models, by reacting to component changes and by updating them in
 * Tick. Server data comes in through onAttrActionChanged, which sets the model's own action; a
 * change of that component leads to onActionChanged, which picks clips, checks whether the action
 * may start, stores the result and calls resetAnim. Tick updates running actions before faces.
 * Models whose body has just loaded go through the same handlers, with the host's server
 * attributes preferred to the model's own. Handlers write the action component with
 * WriteNotify.No, as a notification would lead back into onActionChanged.
 */
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine.Container;
using VeltEngine;
using Zproto;
using Zservice;
using Halvor;

namespace Orvex.ZGame;

/// <summary>
/// Lets models act: wave, dance, pose. An action is one clip, or one to begin, one that goes on and one to end; it may come from the
/// server, and the player tells it about the own ones.
/// </summary>
[RegisterService]
public sealed partial class ModelActionEmoteSystem : ZSystemBase, ITickable
{
    /// <summary>
    /// The first two are tips for the player. FromServer is compared with AttrActionSource: such
    /// actions have no lag, and on models other than the player's they are synchronised to system
    /// time.
    /// </summary>
    const int NoArmsForThat = 4056, WithOthers = 6355, FromServer = 1;

    readonly IPureEntityQuery<ModelAttrActionInfoComponent> query1_;
    readonly IPureEntityQuery<ModelAttrEmoteInfoComponent> query2_;
    readonly IFunctionOpenService? functionOpenService_;

    /// <param name="functions">null while everything is open</param>
    public ModelActionEmoteSystem(IPureEntityQuery<ModelAttrActionInfoComponent> query1, IPureEntityQuery<ModelAttrEmoteInfoComponent> query2, IPureEntityQuery<ModelAttrLipDataComponent> query3,
        ISubscriber<PureComponentChangedEvent<AttrActionComponent>> serverActions, ISubscriber<PureComponentChangedEvent<AttrEmoteComponent>> serverEmotes,
        ISubscriber<SetActionPersistTimeEvent> persistTimes, ISubscriber<RefreshEmoteEvent> refreshEmotes, IFunctionOpenService? functions = null)
    {
        (query1_, query2_, functionOpenService_) = (query1, query2, functions);
        query1.Subscribe<PureComponentChangedEvent<ModelAttrActionInfoComponent>>(change =>
        {
            if (change.Aspect.Entity is ZModel model)
                onActionChanged(model);
        }).DisposeWith(this);
        // A loaded body starts anew: CurIdx -1 keeps EndOf, which asks for 1, from giving a
        // closing clip. A server action on the host comes first, and the model's own is replayed
        // without one.
        query1.Subscribe<AfterLoadedComponentEvent>(loaded =>
        {
            if (loaded.Entity is not ZModel model)
                return;
            // Who sits doesn't get up first.
            model.PureComponents.Get<ModelAttrActionInfoComponent>().CurIdx = -1;
            if (model.Host is { } host && host.HasAttrAction())
                onAttrActionChanged(host);
            else if (model.GetAttrActionInfoHasAction())
                onActionChanged(model);
        }).DisposeWith(this);
        query1.OnRemove.Subscribe(left =>
        {
            if (left.Entity is ZModel model)
                clearCamera(model, false);
        }).DisposeWith(this);
        serverActions.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZEntity entity)
                onAttrActionChanged(entity);
        }).DisposeWith(this);
        persistTimes.Subscribe(setActionPersistTime).DisposeWith(this);
        FollowFaces(query2, query3, serverEmotes, refreshEmotes);
    }

    public void Tick()
    {
        foreach (var aspect in query1_)
            if (aspect.Entity is ZModel model && model.GetAttrActionInfoHasAction())
                updateAction(model);
        foreach (var aspect in query2_)
            if (aspect.Entity is ZModel model)
                updateEmote(model);
    }

    void FollowFaces(IPureEntityQuery<ModelAttrEmoteInfoComponent> emotes, IPureEntityQuery<ModelAttrLipDataComponent> lips,
        ISubscriber<PureComponentChangedEvent<AttrEmoteComponent>> serverEmotes, ISubscriber<RefreshEmoteEvent> refreshEmotes)
    {
        emotes.OnAdd.Subscribe(static added => (added.Entity as ZModel)?.SetAttrEmoteInfoPersistTime(-1)).DisposeWith(this);
        emotes.Subscribe<PureComponentChangedEvent<ModelAttrEmoteInfoComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZModel model)
                onEmoteChanged(model);
        }).DisposeWith(this);
        emotes.Subscribe<AfterLoadedComponentEvent>(static loaded =>
        {
            if (loaded.Entity is not ZModel model)
                return;
            if (model.Host is { } host && host.HasAttrEmote())
                onAttrEmoteChanged(host);
            else if (model.GetAttrEmoteInfoEmoteId() > 0)
                onEmoteChanged(model);
            // Speech may have been set before the body was there; checkLipData does nothing if its
            // load has begun.
            checkLipData(model);
        }).DisposeWith(this);
        lips.Subscribe<PureComponentChangedEvent<ModelAttrLipDataComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZModel model)
                onLipDataChanged(model);
        }).DisposeWith(this);
        serverEmotes.Subscribe(static change =>
        {
            if (change.Aspect.Entity is ZEntity entity)
                onAttrEmoteChanged(entity);
        }).DisposeWith(this);
        refreshEmotes.Subscribe(static message =>
        {
            if (message.Model is { } model && model.PureComponents.Has<ModelAttrEmoteInfoComponent>())
                onEmoteChanged(model);
        }).DisposeWith(this);
    }

    static void onAttrActionChanged(ZEntity entity)
    {
        var action = entity.PureComponents.Get<AttrActionComponent>();
        // An action can be named by LongName alone, so an id below 1 ends it just when the name is
        // empty too.
        if (action.Id < 1 && string.IsNullOrEmpty(action.LongName))
        {
            entity.Model.SetAttrActionInfo(0);
            return;
        }
        // The start lies in the past by the lag, so a latecomer joins in the middle. A Time 1500
        // ms behind the server clock gives 1.5 s, and at frame time 100 the action starts at 98.5.
        entity.Model.SetAttrActionInfo(action.Id, startTime: ZTimeUtils.FrameTime - LagOf(entity, action.Time), longName: action.LongName, mountId: action.MountId, mountSize: action.MountSize);
        // The face that belongs to it is told before.
        if (entity.HasAttrEmote())
            onAttrEmoteChanged(entity);
    }

    /// <summary>Seconds since it began. What the server itself lets somebody do begins when it is heard of.</summary>
    static float LagOf(ZEntity entity, long time) => entity.GetAttr<int>(EAttrType.AttrActionSource) == FromServer ? 0 : (ZServerTime.Instance.GetServerTime() - time) * 0.001f;

    /// <summary>
    /// Stores the held time without notifying, then applies it: a negative time goes to
    /// setPersistTime, zero or more sets the animation up again through resetAnim. Models without
    /// an action are left alone, and so is a time that is set already.
    /// </summary>
    static void setActionPersistTime(SetActionPersistTimeEvent message)
    {
        if (message.Model is not { } model || !model.GetAttrActionInfoHasAction())
            return;
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            if (Mathf.Approximately(writer.Value.PersistTime, message.PersistTime))
                return;
            writer.Value.PersistTime = message.PersistTime;
        }
        if (message.PersistTime < 0)
            setPersistTime(model, message.PersistTime);
        else
            resetAnim(model, false);
    }

    /// <summary>
    /// Refusals come in a fixed order: no clips, then a seated body whose action can't do with the
    /// arms, then BeginAsPlayer. That one is last because it may switch the player's state and tell
    /// the server, which must not happen for an action that is dropped. The clips belong to this
    /// method until the component takes them, so both later refusals give them back through Drop.
    /// </summary>
    void onActionChanged(ZModel model)
    {
        ActionTableBase? row = null;
        ref readonly var asked = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        if (asked.ActionId > 0)
            ActionTableBase.Rows.TryGetValue(asked.ActionId, out row);
        // Riding or a forced upper body counts as seated. Either that or a movable emote makes the
        // action an upper one, whatever its row says.
        var (isMovable, isSeated) = (checkMovable(model, asked.ActionId), asked.IsForceUpper || model.Host is { IsRidingControl: true });
        var isUpper = row is { IsUpper: true } || isSeated || isMovable;
        if (getAnims(model, asked, row, isUpper) is not { } clips)
        {
            resetAction(model);
            return;
        }
        if (isSeated && row is { AllowUpperBodyOnly: false })
        {
            if (model.IsPlayer)
                CallLuaBridge.ShowTips(NoArmsForThat, null);
            Drop();
            return;
        }
        if (model.IsPlayer && !BeginAsPlayer(model, asked))
        {
            Drop();
            return;
        }
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            ref var action = ref writer.Value;
            // EndOf has to read the old clips and CurIdx before that list is returned below, and
            // takes a clone because the list goes. In camera state the player and models without a
            // host get no closing clip.
            ActionClipInfo.Return(ref action.LastEndClip);
            (action.LastEndClip, action.LastEndPassedTime) = (CameraFrameCtrl.IsCameraState && (model.IsPlayer || model.Host == null) ? null : EndOf(action), 0);
            // The new action waits for the closing clip: one of 1.2 s moves the start 1.2 s later.
            action.StartTime += action.LastEndClip?.Length ?? 0;
            (action.Started, action.Movable, action.IsUpper) = (false, isMovable, isUpper);
            (action.SyncSystemTime, action.LookAtBodyWeight) = (isSyncSystemTime(model, action, row), row?.LookAtBodyWeight ?? 0.3f);
            action.Audio = model.EntType == EEntityType.EntChar ? row?.Audio : null;
            // The old list goes back before the new one takes its place; from then on the
            // component owns the new clips.
            DAraz.Pool.Collections.ZList.Return(ref action.Clips);
            action.Clips = clips;
        }
        resetAnim(model, true);

        void Drop()
        {
            DAraz.Pool.Collections.ZList.Return(ref clips!);
            resetAction(model);
        }
    }

    /// <summary>Who sits gets up before the next action: its last clip, if the action goes on as yet.</summary>
    static ActionClipInfo? EndOf(in ModelAttrActionInfoComponent action) =>
        action is { ActionId: > 0, PersistTime: < 0, CurIdx: 1, Clips: { Count: 3 } clips } && clips[1].IsLoop && !clips[0].IsLoop && !clips[2].IsLoop ? clips[2].Clone() : null;

    /// <summary>
    /// The emote row is found under the action's id. For the player, a MovableFunctionId other than
    /// 0 has to be open as well; a null service gives null, which is not false, and so counts as
    /// open. Other models skip that test.
    /// </summary>
    bool checkMovable(ZModel model, int actionId) =>
        actionId > 0 && EmoteTableBase.Rows.TryGetValue(actionId, out var emote, false) && emote.Movable
        && (!model.IsPlayer || emote.MovableFunctionId == 0 || functionOpenService_?.CheckFunctionOpen(emote.MovableFunctionId) != false);

    /// <summary>All who act the same then move alike.</summary>
    static bool isSyncSystemTime(ZModel model, in ModelAttrActionInfoComponent action, ActionTableBase? row)
    {
        if (model.Host is not { } host || action.ActionId < 1)
            return false;
        // These cases come before the test of row and state, so they hold without a Sync row and,
        // for dancing together, even in camera state.
        if (action.IsDanceTogether || !model.IsPlayer && host.GetAttr<int>(EAttrType.AttrActionSource) == FromServer)
            return true;
        return !(model.IsPlayer && CameraFrameCtrl.IsCameraState) && row is { Sync: true } && (EActorState)(model.IsPlayer ? host.GetLocalAttrState() : host.GetAttrState()) == EActorState.ActorStateAction;
    }

    /// <returns>false if the player has to do something else</returns>
    static bool BeginAsPlayer(ZModel model, in ModelAttrActionInfoComponent action)
    {
        // Callers check IsPlayer first; a host is taken for granted here.
        var host = model.Host!;
        if (host.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0)
        {
            CallLuaBridge.ShowTips(WithOthers, null);
            return false;
        }
        // In the interaction state the action runs without a check or a switch. Otherwise the
        // action state must be allowed, and it is entered unless the player is in it already.
        if (host.StateMachine.CurrentState is var state && state != EActorState.ActorStateInteraction)
        {
            if (host.CtrlComp is not { } control || control.CanEnterState(EActorState.ActorStateAction) != ECheckEnterResult.ESuccess)
                return false;
            if (state != EActorState.ActorStateAction)
                control.ForceSwitchState(EActorState.ActorStateAction);
        }
        // The server is told last, after the checks above have passed. Without a proxy the result
        // is still true, so the action plays here all the same.
        if (action.SyncServer && ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } world)
        {
            var told = PlayActionParam.Rent();
            (told.ActionId, told.IsDanceTogether, told.MountId, told.MountSize) = (action.ActionId, action.IsDanceTogether, action.MountId, action.MountSize);
            world.PlayAction(told);
        }
        return true;
    }
}
