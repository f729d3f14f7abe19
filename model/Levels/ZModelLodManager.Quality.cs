/*
 * Carries the numbers of the quality grade into the fields that the sharing of levels and the
 * loading read. Init calls FollowQuality and UnInit calls LeaveQuality, which has to take off the
 * same handlers, or the events would go on calling a manager that has been shut down. The Follow
 * overloads write level limits without asking for a pass, so these take effect with the next one;
 * Reconsider does ask.
 */
using Orvex.Utility.Quality;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex.ZGame;

public sealed partial class ZModelLodManager
{
    void FollowQuality()
    {
        // The parameter type of each event picks the Follow overload that is attached.
        QualityListeners.CharDetail += Follow;
        QualityListeners.CharLimit += Follow;
        QualityListeners.Loading += Follow;
        QualityListeners.ModelsChanged += Reconsider;
    }

    void LeaveQuality()
    {
        QualityListeners.CharDetail -= Follow;
        QualityListeners.CharLimit -= Follow;
        QualityListeners.Loading -= Follow;
        QualityListeners.ModelsChanged -= Reconsider;
    }

    /// <summary>
    /// Setting the flag also resets the time of the last pass, so the next Update with a player
    /// shares out anew.
    /// </summary>
    void Reconsider() => ForceSwitchLod = true;

    void Follow(MiscParams limits) => LoadModelCountPerFrame = limits.loadModelCountPerFrame;

    void Follow(int limit)
    {
        (CharLimit, NpcLimit) = (limit, QualityGradeSetting.NpcLimit);
        // The server sends no more players than are shown.
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SetAoiSyncUserCount(limit);
    }

    /// <summary>
    /// The relative heights are squared once here, as SizeLimits hands out squares: 0.05 becomes
    /// 0.0025.
    /// </summary>
    void Follow(QualityCharDetail detail)
    {
        (ModelLod0Limit, ModelLod1Limit, ModelLod2Limit) = (detail.modelLod0Count, detail.modelLod1Count, detail.modelLod2Count);
        (ModelLod0Distance, ModelLod1Distance, ModelLod2Distance) = (detail.modelLod0Distance, detail.modelLod1Distance, detail.modelLod2Distance);
        (ModelCullDistance, NpcCullDistance) = (detail.modelCullDistance, detail.npcCullDistance);
        (HomeLod0Limit, HomeLod1Limit, HomeLod2Limit) = (detail.homeLod0Count, detail.homeLod1Count, detail.homeLod2Count);
        (HomeLod0Distance, HomeLod1Distance, HomeLod2Distance, HomeCullDistance) = (detail.homeLod0Distance, detail.homeLod1Distance, detail.homeLod2Distance, detail.homeCullDistance);
        (HeadLod0SqrRH, HeadLod1SqrRH, HeadLod2SqrRH) = (Square(detail.headLod0RelativeHeight), Square(detail.headLod1RelativeHeight), Square(detail.headLod2RelativeHeight));
        (BodyLod0SqrRH, BodyLod1SqrRH, BodyLod2SqrRH) = (Square(detail.bodyLod0RelativeHeight), Square(detail.bodyLod1RelativeHeight), Square(detail.bodyLod2RelativeHeight));
        DynamicboneLodLimit = detail.dynamicboneLodLimit;
        if (ZViewMgr.IsCreated)
            ZViewMgr.Instance.OnModelCullingDistanceChanged();

        static float Square(float v) => v * v;
    }
}
