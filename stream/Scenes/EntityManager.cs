/*
 * Keeps one entity for each uuid and joins the streaming systems to the engine. Init sets the
 * handlers through which those systems add, load and unload entities, and it has to run before
 * anything loads, since instances are put under EntityRoot. Setup fills the tables from a file,
 * after which Update hands position and camera to the systems each frame and sees to assets, while
 * LateUpdate passes on what came into or left view. Clear empties all this again, and empty_ keeps
 * Update idle in between.
 */
using DAraz;
using DAraz.Pool;
using Orvex.Core;
using Orvex.Streaming.Internal.Quarn.PVS;
using Orvex.Streaming.Quarn;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.Streaming;

/// <summary>
/// The part of streaming that touches objects of the engine: carries out what the streaming systems decide, loads meshes and materials
/// for them, and tells when enough of a new scene is there.
/// </summary>
public static partial class EntityManager
{
    /// <summary>Jumps that only last this long, when the player is first placed, move nothing.</summary>
    const int DEFAULT_SKIP_DISTANCE_FRAME_COUNT = 3;
    /// <summary>
    /// Compared with a squared length, which saves the root: a move of 5 gives 25 and is a jump,
    /// one of exactly 4 is not.
    /// </summary>
    const float SquaredJump = 4 * 4;

    public static readonly int LAYER_CULL = ZLayerUtils.LAYER_CULL, LAYER_DEFAULT = ZLayerUtils.LAYER_DEFAULT;

    /// <summary>
    /// Entities are rented in add and recycled in Clear, or when another with the same uuid
    /// replaces them.
    /// </summary>
    static readonly Dictionary<uint, BaseEntity> entities_ = [];
    static Camera? cachedMainCamera_;
    static bool empty_ = true;
    static int skipPositionFrameCount_ = DEFAULT_SKIP_DISTANCE_FRAME_COUNT;

    /// <summary>Above all instances that are streamed.</summary>
    public static Scenode? EntityRoot { get; private set; }
    public static List<EntityFx> FxList { get; } = new(128);

    public static void Init()
    {
        EntityRoot = new Scenode("EntityRoot");
        VeltObject.DontDestroyOnLoad(EntityRoot);
        GlobalParameters.ForceHideSceneObjectUuids = [];
        StreamingQuarnSetup.AddEntityHandler = add;
        StreamingQuarnSetup.UnloadEntityHandler = uuid => GetEntityByUuid(uuid)?.Unload();
        StreamingQuarnSetup.OnSyncUpdate = Sync;
    }

    public static void UnInit()
    {
        // Comes first, so that entities are recycled while their root still exists.
        Clear();
        (StreamingQuarnSetup.AddEntityHandler, StreamingQuarnSetup.UnloadEntityHandler, StreamingQuarnSetup.OnSyncUpdate) = (null, null, null);
        GlobalParameters.ForceHideSceneObjectUuids = null;
        if (EntityRoot)
            VeltObject.Destroy(EntityRoot!);
        EntityRoot = null;
    }

    /// <summary>Builds the scene from its file. What fails leaves nothing behind.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static void Setup(ReadOnlySpan<byte> file)
    {
        GlobalParameters.PositionValid = false;
        GlobalParameters.SubLevelDirty = true;
        StreamingQuarnConf.Setup(file);
        // Needs the addresses that the line before has read, as there is one state for each.
        StreamingQuarnResourceCache.InitLoadingStatus(StreamingQuarnConf.AssetAddresses.Length);
        StreamingQuarnSetup.Setup();
        staySyncFrameCount_ = 0;
        // Set last: if a step above throws, Update goes on doing nothing.
        empty_ = false;
    }

    public static BaseEntity? GetEntityByUuid(uint uuid) => entities_.GetValueOrDefault(uuid);

    static void add(int dataIndex)
    {
        var template = StreamingQuarnConf.RawTmpletDataArray[dataIndex];
        // Without a uuid there is no entity, and later calls for it find nothing to do.
        if (template.Uuid == 0)
            return;
        BaseEntity entity = template.IsEffect ? ZObjectPool<EntityFx>.Shared.Rent() : ZObjectPool<EntityRaw>.Shared.Rent();
        entity.Uuid = template.Uuid;
        // Add would throw on a key that is taken, so the old entity is removed first and the new
        // one wins.
        if (entities_.Remove(template.Uuid, out var old))
        {
            ZDebug.LogError("[EntityManager] duplicate add entity , uid:{0}", template.Uuid);
            old.Recycle();
        }
        entities_.Add(template.Uuid, entity);
    }

    static void Sync(InfoComponent info, bool isIn)
    {
        if (GetEntityByUuid(info.Uuid) is not { } entity)
            return;
        if (isIn)
            entity.Load(info.DataIndex);
        else
            entity.Unload();
    }

    public static void Update()
    {
        if (empty_)
            return;
        updateCalculateInfo();
        updateCameraInfo();
        updateGraphicsRequiredResource();
        ChangedPlaces.Update();
        // Follows the check of changed assets, which takes materials in use again off the waiting
        // list.
        ReleaseOldMaterials();
        foreach (var effect in FxList)
            effect.UpdateGrade();
    }

    public static void LateUpdate()
    {
        // The change map is read only after the culling work has been completed.
        GlobalParameters.CompleteFrustumCullingDependency();
        if (GlobalParameters.FrustumChangeMap is { IsEmpty: false } changed)
            foreach (var (uuid, visible) in changed)
                GetEntityByUuid(uuid)?.OnCull(visible);
    }

    static void updateCalculateInfo()
    {
        var position = GlobalParameters.CurrentCalculatePosition;
        // The first position after Clear or Setup is never a jump, nor is one during a switch of
        // scene; both are taken at once.
        var jumps = GlobalParameters.PositionValid && !GlobalParameters.IsSwitching
            && (position - GlobalParameters.FinalCalculatePosition).SquaredLength > SquaredJump;
        GlobalParameters.PositionValid = true;
        // The count falls only in frames that jump. From 3, three such frames keep the old
        // position and the fourth is followed; from then on the count is below zero and jumps are
        // followed at once.
        if (!jumps || skipPositionFrameCount_-- <= 0)
            GlobalParameters.FinalCalculatePosition = position;
    }

    static void updateCameraInfo()
    {
        if (!cachedMainCamera_)
            cachedMainCamera_ = Camera.Main;
        // Without a camera the planes are marked invalid, and the values of the last one stay
        // where they are.
        StreamingQuarnSetup.PlanesValid = cachedMainCamera_;
        if (cachedMainCamera_ is not { } camera || !camera)
            return;
        (GlobalParameters.Aspect, GlobalParameters.Fov) = (camera.Aspect, camera.FieldOfView);
        (GlobalParameters.CameraWidth, GlobalParameters.CameraHeight) = (camera.PixelWidth, camera.PixelHeight);
        ZCameraUtils.UpdateFrustumPlanes(camera, out var planes, out _);
        StreamingQuarnSetup.Planes = planes;
    }

    public static void Clear()
    {
        empty_ = true;
        GlobalParameters.PositionValid = false;
        // Culling work has to end before the tables below are emptied.
        GlobalParameters.CompleteCullingDependency();
        foreach (var entity in entities_.Values)
            entity.Recycle();
        entities_.Clear();
        GlobalParameters.ForceHideSceneObjectUuids?.Clear();
        GlobalParameters.SceneObjInfo.Clear();
        CloseParkour();
        CloseAllStoryScene();
        ClearResources();
        StreamingQuarnSetup.Clear();
        StreamingQuarnConf.Clear();
        PVSDataManager.Clear();
        // PrepareFinish lowers this at each reading, so the next scene needs five before it can
        // count as ready with nothing waiting.
        minStayFrame_ = MIN_WAIT_FRAME_COUNT;
    }
}
