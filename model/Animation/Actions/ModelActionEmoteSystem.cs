using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine.Container;
using VeltEngine;
using Zproto;
using Zproxy;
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
    const int CAMERA_EXIT = 53, NoArmsForThat = 4056, WithOthers = 6355;

    readonly IPureEntityQuery<ModelAttrActionInfoComponent> query1_;

    public ModelActionEmoteSystem(IPureEntityQuery<ModelAttrActionInfoComponent> query1, ISubscriber<PureComponentChangedEvent<AttrActionComponent>> serverActions, ISubscriber<SetActionPersistTimeEvent> persistTimes)
    {
        query1_ = query1;
        query1.Subscribe<PureComponentChangedEvent<ModelAttrActionInfoComponent>>(change =>
        {
            if (change.Aspect.Entity is ZModel model)
                onActionChanged(model);
        }).DisposeWith(this);
        query1.Subscribe<AfterLoadedComponentEvent>(loaded =>
        {
            if (loaded.Entity is not ZModel model)
                return;
            if (model.Host is { } host && host.HasAttrAction())
                onAttrActionChanged(host);
            else if (model.GetAttrActionInfoHasAction())
                onActionChanged(model);
        }).DisposeWith(this);
        serverActions.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZEntity entity)
                onAttrActionChanged(entity);
        }).DisposeWith(this);
        persistTimes.Subscribe(setActionPersistTime).DisposeWith(this);
    }

    public void Tick()
    {
        foreach (var aspect in query1_)
            if (aspect.Entity is ZModel model && model.GetAttrActionInfoHasAction())
                updateAction(model);
    }

    static void onAttrActionChanged(ZEntity entity)
    {
        var action = entity.PureComponents.Get<AttrActionComponent>();
        if (action.Id < 1 && string.IsNullOrEmpty(action.LongName))
            entity.Model.SetAttrActionInfo(0);
        else
            entity.Model.SetAttrActionInfo(action.Id, startTime: ZTimeUtils.FrameTime - (ZServerTime.Instance.GetServerTime() - action.Time) * 0.001f, longName: action.LongName, mountId: action.MountId, mountSize: action.MountSize);
    }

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
            model.SetAttr(EAttrModelType.EModelAnimPersistTime, message.PersistTime);
        else
            resetAnim(model);
    }

    static void onActionChanged(ZModel model)
    {
        ActionTableBase? row = null;
        ref readonly var asked = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        if (asked.ActionId > 0)
            ActionTableBase.GetTable(true)!.TryGetValue(asked.ActionId, out row);
        var isMovable = row != null && EmoteTableBase.GetTable(false)!.TryGetValue(asked.ActionId, out var emote, false) && emote.Movable;
        var isUpper = row is { IsUpper: true } || asked.IsForceUpper || isMovable;
        if (getAnims(model, asked, row, isUpper) is not { } clips)
        {
            resetAction(model);
            return;
        }
        if (asked.IsForceUpper && row is { AllowUpperBodyOnly: false })
        {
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
            (action.Started, action.LastEndPassedTime, action.Movable, action.IsUpper) = (false, 0, isMovable, isUpper);
            (action.SyncSystemTime, action.LookAtBodyWeight) = (row is { Sync: true } || action.IsDanceTogether, row?.LookAtBodyWeight ?? 0.3f);
            action.Audio = model.EntType == EEntityType.EntChar ? row?.Audio : null;
            DAraz.Pool.Collections.ZList.Return(ref action.Clips);
            action.Clips = clips;
        }
        resetAnim(model);

        void Drop()
        {
            DAraz.Pool.Collections.ZList.Return(ref clips!);
            resetAction(model);
        }
    }

    /// <returns>false if the player has to do something else</returns>
    static bool BeginAsPlayer(ZModel model, in ModelAttrActionInfoComponent action)
    {
        var host = model.Host!;
        if (host.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0)
        {
            CallLuaBridge.ShowTips(WithOthers, null);
            return false;
        }
        if (host.StateMachine.CurrentState is not (EActorState.ActorStateInteraction or EActorState.ActorStateAction))
        {
            if (host.GetComponent<CtrlCompBase>() is not { } control || control.CanEnterState(EActorState.ActorStateAction) != ECheckEnterResult.ESuccess)
                return false;
            control.ForceSwitchState(EActorState.ActorStateAction);
        }
        if (action.SyncServer && ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } world)
        {
            var told = PlayActionParam.Rent();
            (told.ActionId, told.IsDanceTogether, told.MountId, told.MountSize) = (action.ActionId, action.IsDanceTogether, action.MountId, action.MountSize);
            world.PlayAction(told);
        }
        return true;
    }
}
