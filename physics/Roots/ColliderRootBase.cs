using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using NativeActor = ZPhysx.NonAlloc.RigidActor;

namespace Orvex.Physx;

/// <summary>
/// Brings the colliders of a piece of content: they are loaded when it is enabled first, follow it where it is moved, and wait
/// far away while it is disabled.
/// </summary>
public abstract class ColliderRootBase : VeltBehaviour
{
    public Vector3 MoveAwayOffset = new(-5000, 0, 0);

    /// <summary>The address of the description; without one nothing is loaded.</summary>
    public string sceneDesc = "";

    readonly List<RigidActor> actors_ = [];
    readonly List<Vector3> initActorPos_ = [];
    bool activeAndEnabled_;
    Vector3? initPos_;
    ZCancelSource? cancelSource_;

    public RigidActor GetActor(int index) => actors_[index];

    /// <summary>Where the content stood when it was described. Only the first one counts.</summary>
    public void SyncInitPos(Vector3 position) => initPos_ ??= position;

    /// <summary>Puts the colliders where the content is now.</summary>
    public void SyncTransform() => Move();

    protected override void Awake()
    {
        SyncInitPos(Transform.Position);
        AwakeExtra();
    }

    protected override void OnEnable()
    {
        activeAndEnabled_ = true;
        if (cancelSource_ != null)
            return;
        if (actors_.Count > 0)
            Move();
        else if (sceneDesc != "")
            LoadPhysxAsync().Forget();
    }

    protected override void OnDisable()
    {
        activeAndEnabled_ = false;
        Move();
    }

    protected override void OnDestroy()
    {
        ZCancelSource.Return(ref cancelSource_);
        foreach (var actor in actors_)
        {
            PhysxExt.UnsetTag(actor);
            actor.Destroy();
        }
        actors_.Clear();
        DestroyExtra();
    }

    protected virtual void AwakeExtra() { }
    protected virtual void DestroyExtra() { }

    // The source belongs to the load until that is cancelled: whoever waits takes a token from it before.

    /// <summary>Whoever needs more files than the description loads them beside it.</summary>
    protected virtual VeltTask<LoadedText?> LoadSceneDescAsync(VeltTask<LoadedText?> asset, ZCancelSource cancelSource) => asset;

    /// <summary>Whoever makes something of them does so beside the reading.</summary>
    protected virtual VeltTask<SceneDescManagedWithTags> CreateSceneDescAsync(PhysxScene scene, VeltTask<SceneDescManagedWithTags> desc, ZCancelSource cancelSource) => desc;

    /// <param name="reader">stands behind the description</param>
    protected virtual VeltTask PostSceneDescCreate(SceneDescManaged desc, BinaryReader reader, ZCancelSource cancelSource) => VeltTask.Completed;

    /// <summary>The colliders are there, or the load has failed.</summary>
    protected virtual void PostSceneCreate() { }

    protected abstract void CreateTriangleMeshCollider(NativeActor actor, in TriangleMeshDesc desc);
    protected abstract void CreateConvexMeshCollider(NativeActor actor, in ConvexMeshDesc desc);

    private protected static Exception NoMeshes() => new NotSupportedException("The description names meshes, which this collider root has none of.");

    async VeltTask LoadPhysxAsync()
    {
        using var job = new MeshColliderExt.AsyncLoadJob(1);
        var source = cancelSource_ = ZCancelSource.Rent();
        var token = source.CreateToken();
        LoadedText? asset = null;
        try
        {
            asset = await LoadSceneDescAsync(MeshColliderExt.BytesLoader.LoadBytes(sceneDesc, source.CreateToken()), source);
            ZCancelSource.EnsureNotCanceled(token);
            if (asset == null || PhysxContext.DefaultScene is not { IsValid: true } scene)
                return;
            var reader = asset.CreateBinaryReader();
            var desc = await CreateSceneDescAsync(scene, DoCreateSceneDescAsync(reader), source);
            ZCancelSource.EnsureNotCanceled(token);
            await PostSceneDescCreate(desc, reader, source);

            // The content may be gone: what is built now would stay for ever.
            ZCancelSource.EnsureNotCanceled(token);
            if (scene.IsValid)
                for (var i = 0; i < desc.Tags.Length; i++)
                    AddActor(scene, desc.RigidDescs[i], desc.Tags[i]);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "load collider root {0} error {1}", sceneDesc, e.Message);
        }
        finally
        {
            PostSceneCreate();
            if (asset != null)
                MeshColliderExt.BytesLoader.ReleaseBytes(ref asset);
            if (!ZCancelSource.IsCanceled(token))
                ZCancelSource.Return(ref cancelSource_);
        }
    }

    static async VeltTask<SceneDescManagedWithTags> DoCreateSceneDescAsync(BinaryReader reader)
    {
        await VeltTask.ToThreadPool();
        try
        {
            var desc = new SceneDescManagedWithTags();
            desc.ReadFromStream(reader);
            return desc;
        }
        finally
        {
            await VeltTask.ToMainThread();
        }
    }

    void AddActor(PhysxScene scene, RigidActorDescManaged desc, string tag)
    {
        var actor = scene.CreateRigidActor(desc.IsStatic, desc.IsKinematic, desc.Position + Offset, desc.Rotation, 0);
        if (actor == null)
            return;
        actors_.Add(actor);
        initActorPos_.Add(desc.Position);
        PhysxExt.SetTag(actor, tag);
        var value = actor.GetValueActor();
        foreach (var box in desc.Boxes)
            value.AddBoxCollider(box);
        foreach (var sphere in desc.Spheres)
            value.AddSphereCollider(sphere);
        foreach (var capsule in desc.Capsules)
            value.AddCapsuleCollider(capsule);
        foreach (var mesh in desc.TriangleMeshes)
            CreateTriangleMeshCollider(value, mesh);
        foreach (var mesh in desc.ConvexMeshes)
            CreateConvexMeshCollider(value, mesh);
    }

    Vector3 Offset => Transform.Position - initPos_!.Value + (activeAndEnabled_ ? default : MoveAwayOffset);

    void Move()
    {
        if (PhysxContext.DefaultScene != null)
            for (var i = 0; i < actors_.Count; i++)
                actors_[i].Position = initActorPos_[i] + Offset;
    }

    /// <summary>With a tag for each actor.</summary>
    protected sealed class SceneDescManagedWithTags : SceneDescManaged
    {
        public string[] Tags = [];

        public override void ReadFromStream(BinaryReader reader)
        {
            base.ReadFromStream(reader);
            Tags = [.. RigidDescs.Select(_ => reader.ReadString())];
        }
    }
}
