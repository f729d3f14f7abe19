using Orvex.Core;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Chooses for every object the level of detail that its distance asks for.</summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(PreCheckUpdateSystem))]
public sealed class CheckUpdateSystem : EntitySystem
{
    EntityQuery query_ = null!;
    bool skipFirstFrame_ = true;

    /// <summary>What came or went since the shadows that are kept last heard of it.</summary>
    public static Bounds? UpdateShadowBounds { get; internal set; }

    protected override void OnCreate()
    {
        query_ = Keep(Store.Query().All<InfoComponent, ValidComponent, LodLevelComponent>().None<RawComponent>());
        UpdateShadowBounds = null;
    }

    protected override void OnUpdate()
    {
        if (skipFirstFrame_ || !GlobalParameters.NeedCheckUpdate)
        {
            skipFirstFrame_ = false;
            return;
        }
        Choose(GlobalParameters.FinalCalculatePosition);
        GlobalParameters.NeedCheckUpdate = false;
    }

    internal void Choose(Vector3 from) => Jobs.ScheduleParallel(new CheckUpdateJob
    {
        CameraPos = from,
        LodBiasSqr = GlobalParameters.LodBiasSqr,
        ProtectedLodBiasSqr = GlobalParameters.ProtectedLodBiasSqr,
        LowQuality = GlobalParameters.SceneLowQuality,
        RelativeHeightDistance = StreamingQuarnConf.LODDistanceArray,
    }, query_);
}
