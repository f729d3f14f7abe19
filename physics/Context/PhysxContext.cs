using DAraz;
using VeltEngine;
using VeltEngine.Physics;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>The one scene of the game, with the managers that look after its objects and the meshes of its colliders.</summary>
public static partial class PhysxContext
{
    const int Layers = 32;
    const float Gravity = -9.8f, FixedTimeStep = 1 / 30f;

    static PhysxScene? defaultScene_;
    static RigidStatic? defaultRigidStatic_;

    public static PhysxScene? DefaultScene => defaultScene_;

    /// <summary>Null until somebody needs it.</summary>
    public static RigidStatic? DefaultStaticActor => defaultRigidStatic_;

    public static MeshCollectionVelt DefaultMeshCollection { get; } = new();

    /// <summary>Carries all colliders that belong to no body, in the middle of the world. Null without a scene.</summary>
    public static RigidStatic? GetOrCreateDefaultRigidStatic() =>
        defaultRigidStatic_ ??= (RigidStatic?)defaultScene_?.CreateRigidActor(true, false, Vector3.Zero, Quaternion.Identity, 0);

    /// <summary>Layers are the simulation groups. The work of a step runs beside the main thread.</summary>
    public static PhysxScene CreateScene()
    {
        using var options = SceneOptions.Create();
        options.InitCpuDispatcher(1, CpuDispatcher.Submit);
        for (ushort a = 0; a < Layers; a++)
            for (var b = a; b < Layers; b++)
                if (!PhysicsSettings.GetIgnoreLayerCollision(a, b))
                    options.EnableCollision(a, b);
        options.Gravity = new(0, Gravity, 0);
        options.FixedTimeStep = FixedTimeStep;
        return PhysxScene.Create(options);
    }

    /// <summary>Managers must have been added before. Without a scene they forget everything.</summary>
    public static void SetDefaultScene(PhysxScene? scene)
    {
        if (scene == defaultScene_)
            return;
        defaultScene_?.Dispose();
        defaultRigidStatic_ = null;
        DefaultMeshCollection.ProcessDispose();
        defaultScene_ = scene;
        if (scene == null)
        {
            foreach (var manager in Managers)
                manager?.CleanUp();
            DefaultMeshCollection.ProcessDispose();
            return;
        }
        scene.OnColliderRemoved += ColliderRemoved;
        scene.OnRigidBodyRemoved += RigidBodyRemoved;
        scene.OnColliderEnterTrigger += TriggerEntered;
        scene.OnColliderExitTrigger += TriggerLeft;
        scene.OnException += HandleCallbackException;
        scene.WatchColliderRemove();
        scene.WatchTriggerEnterExit();
        scene.WatchRigidBodyRemove();
        managerIdOffset_ = (uint)EngineRandom.Range(1, 1024);
        for (var i = 0; i < physxManagers_.Length; i++)
            physxManagers_[i]?.Init(managerIdOffset_ + (uint)i);
    }

    public static void HandleCallbackException(Exception exception) => ZDebug.LogError(exception);
}
