/*
 * Holds what an entity rides, which stage the ride is in, and which riding animation a model uses.
 * The stage setter stamps the frame time, and IsRideUpEnd measures the ride-up time from that
 * stamp, so the two must use the same clock. Setters leave an entity without the matching
 * component untouched, and the template accessors work only for models that hasAnimRideTemplate
 * accepts.
 */
using Orvex.Util;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

public static partial class EntityAttrExtensions
{
    /// <summary>What the entity sits on now.</summary>
    public static ZModel? GetRideModel(this ZEntity entity) =>
        !entity.PureComponents.Has<RideModelComponent>() || !entity.PureComponents.Has<RideTypeComponent>() ? null
        : entity.GetRideType() switch
        {
            ERideType.RideTypeRider => entity.GetMountModel(),
            ERideType.RideTypeVehicle or ERideType.RideTypePlatform => entity.GetVehicleModel(),
            _ => null,
        };

    /// <summary>
    /// 0 stands for no ride, so GetRideId then falls back to the ride-down id.
    /// </summary>
    public static void ResetAttrRideId(this ZEntity entity) => entity.SetAttrRideId(0);

    public static void SetAttrRideId(this ZEntity entity, int value)
    {
        if (!entity.PureComponents.Has<AttrRideIdComponent>())
            return;
        using var writer = entity.PureComponents.Write<AttrRideIdComponent>();
        writer.Value.Value = value;
    }

    /// <summary>The ride that the entity is on or just gets off.</summary>
    public static int GetRideId(this ZEntity entity) => entity.GetAttrRideId() is not 0 and var id ? id : entity.GetRideDownId();

    /// <summary>Whoever handles the change sets the last stage to this one.</summary>
    public static void SetRideStage(this ZEntity entity, ERideStage stage)
    {
        if (!entity.PureComponents.Has<RideStageComponent>())
            return;
        using var writer = entity.PureComponents.Write<RideStageComponent>();
        // The right side is evaluated first, so LastStage gets the stage being left. Setting the
        // same stage again makes both equal and restarts EnterTime.
        writer.Value = new() { LastStage = writer.Value.Stage, Stage = stage, EnterTime = ZTimeUtils.FrameTime };
    }

    public static void SetRideUpTime(this ZEntity entity, float value, bool needRideUpMove)
    {
        if (!entity.PureComponents.Has<RideUpDataComponent>())
            return;
        using var writer = entity.PureComponents.Write<RideUpDataComponent>();
        ref var up = ref writer.Value;
        up.RideUpTime = value;
        up.NeedRideUpMove = needRideUpMove;
        // This can only clear the flag: with needRideUpMove false it drops, with true it keeps its
        // value.
        up.IsRideUpMove &= needRideUpMove;
    }

    /// <summary>True also for a character that does not get on anything.</summary>
    public static bool IsRideUpEnd(this ZEntity entity)
    {
        // Without ride-up data the answer is false, so false alone does not prove that the entity
        // is getting on.
        if (!entity.PureComponents.Has<RideUpDataComponent>())
            return false;
        var time = entity.PureComponents.Get<RideUpDataComponent>().RideUpTime;
        ref readonly var ride = ref entity.PureComponents.Get<RideStageComponent>();
        // Entered at 10 with a ride-up time of 1.5, it ends at 11.5; a time of 0 or any other
        // stage counts as ended at once.
        return Mathf.Approximately(time, 0) || ride.Stage != ERideStage.ERideUp || ZTimeUtils.FrameTime - ride.EnterTime >= time;
    }

    public static void SetRideQueueTargetInterval(this ZEntity entity, float targetInterval)
    {
        if (!entity.PureComponents.Has<RideMagneticDataComponent>())
            return;
        using var writer = entity.PureComponents.Write<RideMagneticDataComponent>();
        (writer.Value.TargetInterval, writer.Value.IntervalAdjustTime) = (targetInterval, ZTimeUtils.FrameTime);
    }

    /// <summary>Who rides sits as the mount's template says: characters, and their copies in photos.</summary>
    public static bool hasAnimRideTemplate(this ZModel model) =>
        model.GetAttrInPhoto() || model is { Host: not null, ModelType: EModelType.EHuman, IsVehicleModel: false };

    /// <summary>
    /// Empty, not null, both for a model that takes no template and for one whose address is unset.
    /// </summary>
    public static string GetAttrAnimRideTemplate(this ZModel model) =>
        model.hasAnimRideTemplate() ? model.PureComponents.Get<ModelAttrAnimRideTemplateComponent>().Addr ?? "" : "";

    public static void SetAttrAnimRideTemplate(this ZModel model, string addr, string? fadeAddr)
    {
        if (!model.hasAnimRideTemplate())
            return;
        using var writer = model.PureComponents.Write<ModelAttrAnimRideTemplateComponent>();
        (writer.Value.Addr, writer.Value.FadeAddr) = (addr, fadeAddr);
    }
}
