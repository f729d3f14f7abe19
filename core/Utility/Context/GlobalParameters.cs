using System.Collections.Concurrent;
using VeltEngine;

namespace Orvex.Core;

/// <summary>
/// Values of the run in which camera, streaming, culling, detail levels, effects and materials meet, though their code lies
/// in several packages. Written on the main thread.
/// </summary>
public static partial class GlobalParameters
{
    public const int DEFAULT_MAT_LIST_TEXTURE_CAPACITY = 16;
    public const int DEFAULT_SYNC_COUNT_PER_FRAME = 120;
    public const int LOW_TIME_SLICE_SYNC_COUNT_PER_FRAME = 120;
    public const int HIGH_TIME_SLICE_SYNC_COUNT_PER_FRAME = 240;
    public const int UNLIMIT_SYNC_COUNT_PER_FRAME = 1200;

    /// <summary>At this rate and below, frames are long enough for twice the work.</summary>
    const int LongFrameRate = 44;

    public static bool MobileMode => true;
    public static bool EnableHizCulling => true;

    // Camera, and the places that the running and the last finished calculation of detail levels and culling work from.
    public static Vector3 CameraPosition, CurrentCalculatePosition, FinalCalculatePosition;
    public static float Aspect, Fov, CameraWidth, CameraHeight;
    public static bool PositionValid;

    // Detail levels.
    public static float LodBias = 1, LodBiasSqr = 1, ProtectedLodBiasSqr = 1;
    public static int MaxSyncLodCount = DEFAULT_SYNC_COUNT_PER_FRAME, MaxSyncRendererCount = DEFAULT_SYNC_COUNT_PER_FRAME;
    public static bool AvoidUpdate, AvoidSyncRendererThisFrame, NeedCheckUpdate;

    // Culling.
    public static uint UnCullingIdBegin;
    public static bool EnablePVSCulling = true, IgnoreCullingSometimes;
    public static int CullingValidEntityCount, CullingVersion;
    public static ConcurrentDictionary<uint, bool>? FrustumChangeMap;

    // Scene.
    public static float CloudHeight;
    public static int FestivalId;
    public static short CurrentParkourToken;
    public static bool SubLevelDirty, IsSwitching, SceneInteractivePosistionValid;
    public static bool SceneLowQuality, SceneHighestQuality, SceneLowQualityDirty;
    public static readonly Dictionary<ushort, uint> SceneObjInfo = new(64);

    /// <summary>The keys are scene objects that stay hidden whatever culling says.</summary>
    public static ConcurrentDictionary<uint, byte>? ForceHideSceneObjectUuids;
    /// <summary>Another one after a single object was hidden or shown.</summary>
    public static int ForceHideVersion;

    // Textures and materials.
    public static bool EnableMipmapStreaming, EnableRecreateBatches = true;
    public static ulong TextureMemoryBudget;
    public static int TextureMaxReductionLevel, MetricGlobalFactor = 4;
    public static readonly List<int> GlobalSharedMaterialPropertyIds = new(16);

    // What lower layers ask of higher ones.
    public static Type? EffectType;
    public static Action<object, bool>? UpdateEffectGradeHandle;
    public static Action<object, Vector3>? UpdateEffectBinderRealPositionHandle;
    public static Action<Transform, int, bool>? SetLayerHandle;

    /// <summary>How many changes of detail levels and renderers a frame may apply.</summary>
    public static void UpdatePerFrameSyncCountWhenChangeFrameRate(bool highPriority, int frameRate) =>
        MaxSyncLodCount = MaxSyncRendererCount = highPriority ? UNLIMIT_SYNC_COUNT_PER_FRAME
            : frameRate <= LongFrameRate ? HIGH_TIME_SLICE_SYNC_COUNT_PER_FRAME : LOW_TIME_SLICE_SYNC_COUNT_PER_FRAME;
}
