using Orvex.Util;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex.ZAnim;

// Figures that stand in the player's place while he takes photos.
partial class ZAnimActionPlayMgr
{
    /// <summary>One that does what the entity does now, and can be held in any moment of it.</summary>
    public ZModel? CloneModelForPhoto(ZEntity? entity)
    {
        if (entity?.Model is not { } source)
            return null;
        var isActing = entity.StateMachine.CurrentState == EActorState.ActorStateAction && source.GetAttrActionInfoActionId() > 0;
        return ZModelManager.Instance.CloneModel(source, clone => TakePose(source, clone, isActing), loaded =>
        {
            if (loaded.GetAttrActionInfoActionId() < 1)
                loaded.SetAttr(EAttrModelType.EModelAnimPersistTime, source.GetHighestAnimBase() is { } moves ? (float)(ZTimeUtils.FrameTime - moves.startTime) : 0);
        });
    }

    public void RecyclePhotoModel(ZModel? model)
    {
        if (model != null)
            ZModelManager.Instance.RecycleModel(model);
    }

    static void TakePose(ZModel source, ZModel clone, bool isActing)
    {
        clone.SetAttrInPhoto(true);
        clone.SetAttrLookAtEnable(true);
        clone.SetAttrGoPosition(source.GetAttrGoPosition());
        clone.SetAttrGoRotation(source.GetAttrGoRotation());
        clone.SetAttrGoLayer(source.GetAttrGoLayer());
        clone.SetAttr(EAttrModelType.EModelAnimTakeWeapon, source.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon));
        clone.SetAttrIgnoreAnimTemplate(isActing);
        if (isActing)
        {
            var total = source.GetAttrActionInfoTotalTime();
            clone.SetAttrActionInfo(source.GetAttrActionInfoActionId(), normalizeTime: Mathf.Approximately(total, 0) ? 0 : source.GetAttrActionInfoPassedTime() / total, ignoreAnimLoop: true, asWholeCycle: true);
        }
        else
        {
            clone.SetAttrAnimBaseTemplate(source.GetAttrAnimBaseTemplate(), source.GetAttrAnimBaseTemplateFade());
            clone.SetAttrAnimRideTemplate(source.GetAttrAnimRideTemplate() ?? "", source.GetAttrAnimRideTemplateFade());
            if (source.GetHighestAnimBase()?.Clone() is { } body)
                clone.SetAttrAnimBase(body);
            if (source.GetAttrAnimUpper()?.Clone() is { } arms)
                clone.SetAttrAnimUpper(arms);
            if (source.GetAttrAnimAdditive()?.Clone() is { } added)
                clone.SetAttrAnimAdditive(added);
        }
        if (source.GetAttrEmoteInfoEmoteId() is > 0 and var emote)
            clone.SetAttrEmoteInfo(emote, -1);
    }
}
