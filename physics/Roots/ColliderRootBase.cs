using DAraz;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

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

    protected override void Awake() => SyncInitPos(Transform.Position);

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
    }

    /// <summary>Loads the meshes that the description names; what is returned is disposed when the colliders are there.</summary>
    protected abstract VeltTask<IColliderMeshes?> LoadMeshes(SceneDescManaged desc, BinaryReader rest, uint token);

    async VeltTask LoadPhysxAsync()
    {
        using var job = new MeshColliderExt.AsyncLoadJob(1);
        cancelSource_ = ZCancelSource.Rent();
        var token = cancelSource_.CreateToken();
        LoadedText? asset = null;
        IColliderMeshes? meshes = null;
        try
        {
            asset = await MeshColliderExt.BytesLoader.LoadBytes(sceneDesc, cancelSource_.CreateToken());
            ZCancelSource.EnsureNotCanceled(token);
            if (asset == null)
                return;
            var reader = asset.CreateBinaryReader();
            await VeltTask.ToThreadPool();
            SceneDescManaged desc = new();
            string[] tags;
            try
            {
                desc.ReadFromStream(reader);
                tags = [.. desc.RigidDescs.Select(_ => reader.ReadString())];
            }
            finally
            {
                await VeltTask.ToMainThread();
            }
            ZCancelSource.EnsureNotCanceled(token);
            meshes = await LoadMeshes(desc, reader, token);

            // The content may be gone: what is built now would stay for ever.
            ZCancelSource.EnsureNotCanceled(token);
            if (PhysxContext.DefaultScene is { IsValid: true } scene)
                for (var i = 0; i < tags.Length; i++)
                    AddActor(scene, desc.RigidDescs[i], tags[i], meshes);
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
            meshes?.Dispose();
            if (asset != null)
                MeshColliderExt.BytesLoader.ReleaseBytes(ref asset);
            if (!ZCancelSource.IsCanceled(token))
                ZCancelSource.Return(ref cancelSource_);
        }
    }

    void AddActor(PhysxScene scene, RigidActorDescManaged desc, string tag, IColliderMeshes? meshes)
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
            (meshes ?? throw NoMeshes()).AddTriangleMesh(value, mesh);
        foreach (var mesh in desc.ConvexMeshes)
            (meshes ?? throw NoMeshes()).AddConvexMesh(value, mesh);
    }

    static Exception NoMeshes() => new NotSupportedException("The description names meshes, which this kind of collider root has none of.");

    Vector3 Offset => Transform.Position - initPos_!.Value + (activeAndEnabled_ ? default : MoveAwayOffset);

    void Move()
    {
        if (PhysxContext.DefaultScene != null)
            for (var i = 0; i < actors_.Count; i++)
                actors_[i].Position = initActorPos_[i] + Offset;
    }
}
