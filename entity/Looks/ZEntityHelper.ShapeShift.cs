using Orvex.Core;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// An entity takes the shape of another one for a while: it gets another body, and all of its parts are told before and after.
partial class ZEntityHelper
{
    /// <param name="professionId">below 0 for a body without the animations of characters</param>
    public static void ShapeShift(ZEntity entity, int baseId, EEntityType entType, int professionId)
    {
        if (baseId > 0 && SceneConfigMgr.Instance.TryGetModelIdByBaseId(baseId, entType, out var modelId))
            DoShapeShift(entity, modelId, professionId);
    }

    /// <param name="modelId">0 keeps the body</param>
    public static void DoShapeShift(ZEntity entity, int modelId, int professionId)
    {
        entity.SetIsInShapeShift(true);
        foreach (var component in entity.CompList)
            component.ShapeShift();
        if (modelId < 1)
            OnShapeShiftFinish(entity);
        else
            ChangeModel(entity, modelId, true, professionId >= 0);
    }

    public static void ResetShapeShift(ZEntity entity)
    {
        entity.SetIsInShapeShift(false);
        foreach (var component in entity.CompList)
            component.ResetShapeShift();
        if (entity.MainModelId == entity.ModelId)
            OnResetShapeShiftFinish(entity);
        else
            ChangeModel(entity, entity.MainModelId, false, false);
    }

    static void ChangeModel(ZEntity entity, int modelId, bool isShifted, bool isUseMainTemplate)
    {
        var models = ZModelManager.Instance;
        if (models.RentZModel(modelId, EModelType.ENone, GameContext.UseECSModel ? EModelCreator.ECS : EModelCreator.Normal) is not { } model)
            return;
        entity.ModelId = modelId;
        var layer = ZLayerUtils.LAYER_DEFAULT;
        if (entity.Model is { } old)
        {
            old.PureComponents.SyncAttr(model, (int)EAttrSyncType.EShapeShiftModel, Pure.WriteNotify.No);
            layer = old.GetAttrGoLayer();
        }
        entity.SetModel(model);
        model.Init(modelId, isShifted, isUseMainTemplate, entity);
        model.SetAttrGoLayer(layer);
        models.AddModel(model, true);
        // Without this it would come from the origin of the world while the entity stands still.
        if (entity.MoveModuleComp is { } mover)
        {
            mover.MoveComp.SimpleMoveGo(entity.IsStickGround);
            mover.MoveComp.SimpleRotGo(0);
        }
        model.Create(isShifted ? OnLoaded : OnMainLoaded);
    }

    static void OnLoaded(ZModel model) => OnShapeShiftFinish(model.Host!);

    static void OnMainLoaded(ZModel model) => OnResetShapeShiftFinish(model.Host!);

    static void OnShapeShiftFinish(ZEntity host)
    {
        TakeBody(host, true);
        foreach (var component in host.CompList)
            component.ShapeShiftFinished();
    }

    static void OnResetShapeShiftFinish(ZEntity host)
    {
        TakeBody(host, false);
        foreach (var component in host.CompList)
            component.ResetShapeShiftFinished();
    }

    /// <summary>Begins the current state anew with the new body; skills are those of the old one.</summary>
    static void TakeBody(ZEntity host, bool isShifted)
    {
        if (host is not PlayerEnt { PlayerCtrlComp: { } control } || host.Model is not { } model)
        {
            host.StateMachine.OnShapeShift();
            return;
        }
        var state = host.StateMachine.CurrentState;
        if (state == EActorState.ActorStateSkill)
            control.ForceSwitchState(EActorState.ActorStateDefault);
        else if (isShifted)
            host.StateMachine.OnShapeShift();
        else
            control.ForceSwitchState(state);
        if (control.CharCtrl is { } body)
            (body.Radius, body.Height) = (model.GetAttrGoRadius(), model.GetAttrLogicHeight());
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.StatusChangeAvatar, isShifted);
    }
}
