using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.Physx;

/// <summary>Owns the physics scene of the game and steps it while the frame is drawn.</summary>
public sealed partial class GamePhysics : ZSingleton<GamePhysics>, ILifecycle, IInitAsync, ILateUpdate
{
    bool isAttached_, simulating_, wasDrawn_;

    public void Init()
    {
        var scene = PhysxContext.CreateScene();
        PhysxContext.AddManager<ScenodePhysxManager>();
        PhysxContext.AddManager<NoScenodeTriggerPhysxManager>();
        PhysxContext.AddManager<NodeColliderPhysxManager>();
        PhysxContext.SetDefaultScene(scene);
        ColliderLink.TransformChanged = PhysxExt.NotifyTransformChangeToColliders;
        ColliderLink.LayerChanged = PhysxExt.SyncLayerToPhysics;
    }

    public VeltTask InitAsync() => MeshColliderExt.InitStandardAssets();

    public void UnInit()
    {
        StopAsyncSimulate();
        ColliderLink.TransformChanged = null;
        ColliderLink.LayerChanged = null;
        PhysxContext.SetDefaultScene(null);
    }

    /// <summary>From now on every picture takes one step of its frame's time, which runs beside the drawing.</summary>
    public void StartAsyncSimulate()
    {
        if (isAttached_)
            return;
        isAttached_ = wasDrawn_ = true;
        RenderEvents.BeginContext += Begin;
        RenderEvents.EndContext += End;
    }

    public void StopAsyncSimulate()
    {
        if (!isAttached_)
            return;
        isAttached_ = false;
        RenderEvents.BeginContext -= Begin;
        RenderEvents.EndContext -= End;
        End();
    }

    /// <summary>A minimised window is not drawn, and the world goes on.</summary>
    public void LateUpdate(float deltaTime)
    {
        if (isAttached_ && !wasDrawn_)
            SimpleUpdate(deltaTime);
        wasDrawn_ = false;
    }

    /// <summary>A whole step at once, for a game that draws nothing.</summary>
    public void SimpleUpdate(float deltaTime) => PhysxContext.PhysicsUpdate(deltaTime);

    void Begin(RenderContext context, List<Camera> cameras)
    {
        // The end of the last picture may have been missed.
        End();
        simulating_ = wasDrawn_ = true;
        PhysxContext.PreSimulate();
        PhysxContext.BeginSimulate(Time.DeltaTime);
    }

    void End(RenderContext context, List<Camera> cameras) => End();

    void End()
    {
        if (!simulating_)
            return;
        simulating_ = false;
        PhysxContext.EndSimulate();
        PhysxContext.PostSimulate();
    }
}
