/*
 * Makes and recycles doubles of an entity's model, together with its mount if it is riding.
 * CloneModelForPhoto copies place, pose and face onto the clone, and once a body is loaded it
 * holds the moment and tries to seat the rider. The rider's double keeps the uuid of the mount's
 * double, and RecyclePhotoModel uses it to give back both.
 */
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
        var (rideId, seat, rideType) = (entity.GetRideId(), entity.GetAttrRideIndex(), entity.GetRideType());
        ZModel? rider = null, mount = null;
        if (entity.GetRideStage() == ERideStage.ERiding && entity.GetRideModel() is { } ride)
            mount = ZModelManager.Instance.CloneModel(ride, clone => TakePlace(ride, clone, false), loaded =>
            {
                HoldMoment(ride, loaded);
                Mount();
            });
        rider = ZModelManager.Instance.CloneModel(source, clone => TakePose(source, clone, isActing), loaded =>
        {
            // An acting clone has its moment already, from the normalizeTime that TakePose gives
            // it.
            if (loaded.GetAttrActionInfoActionId() < 1)
                HoldMoment(source, loaded);
            Mount();
        });
        // Covers callbacks that ran inside CloneModel, when rider or mount was not yet assigned
        // and Mount had to give up.
        Mount();
        if (mount != null)
            rider?.SetAttrInPhotoRideModelUuid(mount.ModelUuid);
        return rider;

        // Whichever body comes last.
        void Mount()
        {
            if (rider is { ModelGoComp.IsLoadFinished: true } && mount is { ModelGoComp.IsLoadFinished: true })
                rider.GetZModelComp<RideModelComp>()?.MountToVehicle(rideId, seat, rideType, mount);
        }
    }

    public void RecyclePhotoModel(ZModel? model)
    {
        if (model == null)
            return;
        // The rider gets off before the mount is recycled, and goes last itself because the
        // mount's uuid is read from it.
        model.GetZModelComp<RideModelComp>()?.UnmountFromVehicle();
        if (model.GetAttrInPhotoRideModelUuid() is not 0 and var mount)
            ZModelManager.Instance.RecycleModelByUuid(mount);
        ZModelManager.Instance.RecycleModel(model);
    }

    /// <summary>
    /// Holds the clone at the seconds its source has spent in its highest base animation: begun at
    /// 10 and seen at 12.5 gives 2.5. Without such an animation it is 0.
    /// </summary>
    static void HoldMoment(ZModel source, ZModel clone) =>
        clone.SetAttr(EAttrModelType.EModelAnimPersistTime, source.GetHighestAnimBase() is { } moves ? (float)(ZTimeUtils.FrameTime - moves.startTime) : 0);

    static void TakePlace(ZModel source, ZModel clone, bool isActing)
    {
        clone.SetAttrGoPosition(source.GetAttrGoPosition());
        clone.SetAttrGoRotation(source.GetAttrGoRotation());
        clone.SetAttrGoLayer(source.GetAttrGoLayer());
        clone.SetAttrIgnoreAnimTemplate(isActing);
        // An acting clone gets its movement from the action, so templates and animations are
        // copied just for the others. Clone gives the double animation objects of its own.
        if (isActing)
            return;
        clone.SetAttrAnimBaseTemplate(source.GetAttrAnimBaseTemplate(), source.GetAttrAnimBaseTemplateFade());
        if (source.GetHighestAnimBase()?.Clone() is { } body)
            clone.SetAttrAnimBase(body);
        if (source.GetAttrAnimUpper()?.Clone() is { } arms)
            clone.SetAttrAnimUpper(arms);
        if (source.GetAttrAnimAdditive()?.Clone() is { } added)
            clone.SetAttrAnimAdditive(added);
    }

    static void TakePose(ZModel source, ZModel clone, bool isActing)
    {
        clone.SetAttrInPhoto(true);
        clone.SetAttrLookAtEnable(true);
        clone.SetAttr(EAttrModelType.EModelAnimTakeWeapon, source.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon));
        TakePlace(source, clone, isActing);
        if (isActing)
        {
            // Passed time becomes a share of the whole: 1.5 of 6 s gives 0.25. A total near zero
            // can't be divided by and means the beginning.
            var total = source.GetAttrActionInfoTotalTime();
            clone.SetAttrActionInfo(source.GetAttrActionInfoActionId(), normalizeTime: Mathf.Approximately(total, 0) ? 0 : source.GetAttrActionInfoPassedTime() / total, ignoreAnimLoop: true, asWholeCycle: true);
        }
        else
            clone.SetAttrAnimRideTemplate(source.GetAttrAnimRideTemplate() ?? "", source.GetAttrAnimRideTemplateFade());
        if (source.GetAttrEmoteInfoEmoteId() is > 0 and var emote)
            clone.SetAttrEmoteInfo(emote, -1);
    }
}
