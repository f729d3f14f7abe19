namespace Orvex.ZGame;

/// <summary>What bodies were asked for. Of two commands for the same thing the later one counts.</summary>
public sealed class SyncDataSingleton
{
    public Dictionary<uint, ECSModelAttachBone> syncAttachBoneMap { get; } = [];

    /// <summary>Those whose mesh or materials are others now.</summary>
    public HashSet<uint> syncMeshSet { get; } = [];
    public Dictionary<uint, ECSModelRendererSetting> syncRendererSettingMap { get; } = [];
    public HashSet<ModelBone> syncBindTransformMap { get; } = [];
    public Dictionary<uint, ECSModelSwitchData> syncSwitchMap { get; } = [];
    public Dictionary<ModelLayer, ECSModelAnimatorLayerData> syncAnimatorLayerMap { get; } = [];
    public Dictionary<ModelState, ECSModelAnimatorStateData> syncAnimatorStateMap { get; } = [];
    public Dictionary<ModelLayer, ECSModelPlayAnimationData> syncPlayAnimationMap { get; } = [];

    /// <summary>Those who are somewhere else now.</summary>
    public List<ECSModelData> syncPlaceList { get; } = [];

    /// <summary>Bones that are.</summary>
    public Dictionary<ModelBone, ECSModelTransform> syncTransformMap { get; } = [];
    public Dictionary<uint, ECSModelAimIK> syncAimIKMap { get; } = [];
    public Dictionary<uint, ECSModelBodyIK> syncBodyIKMap { get; } = [];

    public void ClearSyncData()
    {
        syncAttachBoneMap.Clear();
        syncMeshSet.Clear();
        syncRendererSettingMap.Clear();
        syncBindTransformMap.Clear();
        syncSwitchMap.Clear();
        syncAnimatorLayerMap.Clear();
        syncAnimatorStateMap.Clear();
        syncPlayAnimationMap.Clear();
        syncTransformMap.Clear();
        syncAimIKMap.Clear();
        syncBodyIKMap.Clear();
    }
}
