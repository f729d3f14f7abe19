/*
 * Holds the static state behind crowd bodies: a table of bodies by number, and the stores of
 * clips, rigs, skins, meshes and other assets that they are made from. Init ties this state to one
 * world, builds the stores and then adds the systems. DisposeUnusedAssets goes through the stores
 * while the world runs, and UnInit takes down bodies and systems before the stores. A world that
 * is not null marks the state as set up, so a second Init with a living world, or a second UnInit,
 * returns at once.
 */
using System.Diagnostics.CodeAnalysis;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>
/// Makes bodies that are drawn and moved together, as entities, where many stand. Callers know them by their numbers. What they ask
/// for happens when the frame's animation begins; all of it on the main thread.
/// </summary>
public static partial class ECSModelResourceManager
{
    // Numbers are never given again: who still has an old one reaches nobody.
    static readonly SerialUID entityIDSerial_ = new(0);
    static readonly Dictionary<uint, ECSModelData> modelDict_ = [];

    /// <summary>
    /// Init adds and UnInit destroys by this same list, so a system put here is also taken down.
    /// </summary>
    static readonly Type[] Systems =
    [
        typeof(ECSModelResourceSystem), typeof(ECSModelSyncSystem), typeof(AnimationCullingContextUpdateSystem), typeof(AnimationCullingSystem),
        typeof(AnimatorControllerSystem<AnimatorControllerQuery>), typeof(FillAnimationsFromControllerSystem), typeof(AnimationProcessSystem), typeof(DynamicboneSystem),
        typeof(ECSModelPlaceSystem), typeof(ECSModelPostSystem), typeof(AnimationApplicationSystem),
    ];

    static EntityWorld? world;
    /// <summary>
    /// The stores are null until the first Init, so Counts and DisposeUnusedAssets need it to have
    /// run.
    /// </summary>
    static BlobAssets<AnimationClipBlob> clipBlobAssets_ = null!;
    static BlobAssets<SkinnedMeshInfoBlob> skinBlobAssets_ = null!;
    static BlobAssets<RigDefinitionBlob> rigBlobAssets_ = null!;
    static BlobAssets<ControllerBlob> ctrlBlobAssets_ = null!;
    static BlobAssets<DynamicboneBlob> springBlobAssets_ = null!;
    static BlobAssets<AnimatorStatesBlob> statesBlobAssets_ = null!;
    static MeshBatchAssets meshBatchAssets_ = null!;
    static MaterialBatchAssets materialBatchAssets_ = null!;

    public static bool IsInitialized => world != null;
    /// <summary>
    /// This and resourceData are made once and outlive a world, which is why UnInit empties them by
    /// hand.
    /// </summary>
    public static SyncDataSingleton syncData { get; } = new();
    public static ResourceDataSingleton resourceData { get; } = new();

    /// <summary>Everything that waits or is shared, for tests: bodies, clips, templates, rigs, skins, meshes, materials.</summary>
    internal static (int Models, int Clips, int Templates, int Rigs, int Skins, int Meshes, int Materials) Counts =>
        (modelDict_.Count, clipBlobAssets_.Count, statesBlobAssets_.Count, rigBlobAssets_.Count, skinBlobAssets_.Count, meshBatchAssets_.Count, materialBatchAssets_.Count);

    /// <summary>Once, before the first body.</summary>
    public static void Init(EntityWorld world, Func<double>? now = null)
    {
        // A world disposed without UnInit still counts as set up. It is cleared away first, or the
        // next check would return and keep the dead world.
        if (ECSModelResourceManager.world is { IsDisposed: true })
            UnInit();
        if (IsInitialized)
            return;
        ECSModelResourceManager.world = world;
        var renderer = world.GetExisting<EntityRenderer>()!;
        (clipBlobAssets_, skinBlobAssets_, rigBlobAssets_, ctrlBlobAssets_, springBlobAssets_) = (new(ClipRows.Drop, now), new(null, now), new(RigRows.Drop, now), new(null, now), new(null, now));
        statesBlobAssets_ = new(onStatesAssetsDispose, now);
        (meshBatchAssets_, materialBatchAssets_) = (new(renderer, now), new(renderer, now));
        // The systems come last, when the stores are there for them.
        world.AddToGroups(Systems);
    }

    public static void UnInit()
    {
        if (!IsInitialized)
            return;
        // The numbers are copied, so that bodies can leave the table while the loop runs.
        foreach (var uid in modelDict_.Keys.ToArray())
            DestroyECSModel(uid);
        // The entities go while their system is still there to be asked.
        world!.GetExisting<ECSModelResourceSystem>()?.DestroyEntities();
        foreach (var system in Systems)
            world.DestroySystem(system);
        resourceData.createEntityList.Clear();
        syncData.ClearSyncData();
        syncData.syncPlaceList.Clear();
        // Templates let go of their clips.
        statesBlobAssets_.Dispose();
        clipBlobAssets_.Dispose();
        skinBlobAssets_.Dispose();
        rigBlobAssets_.Dispose();
        ctrlBlobAssets_.Dispose();
        springBlobAssets_.Dispose();
        meshBatchAssets_.Dispose();
        materialBatchAssets_.Dispose();
        // The steps above still use the world. From here on Init can set up another.
        world = null;
    }

    /// <summary>Once a frame.</summary>
    public static void DisposeUnusedAssets()
    {
        // Templates go first, as in UnInit, so the clips they let go of are released before the
        // clip store is gone through.
        statesBlobAssets_.DisposeUnusedAssets();
        clipBlobAssets_.DisposeUnusedAssets();
        skinBlobAssets_.DisposeUnusedAssets();
        rigBlobAssets_.DisposeUnusedAssets();
        ctrlBlobAssets_.DisposeUnusedAssets();
        springBlobAssets_.DisposeUnusedAssets();
        meshBatchAssets_.DisposeUnusedAssets();
        materialBatchAssets_.DisposeUnusedAssets();
    }

    /// <summary>
    /// An unknown number gives null without a word, where TryGet logs an error.
    /// </summary>
    internal static ECSModelData? Find(uint uid) => modelDict_.GetValueOrDefault(uid);

    static bool TryGet(uint uid, [NotNullWhen(true)] out ECSModelData? model, string complaint = "model not exist, uid={0}")
    {
        if (modelDict_.TryGetValue(uid, out model))
            return true;
        ZDebug.LogError(complaint, uid);
        return false;
    }
}
