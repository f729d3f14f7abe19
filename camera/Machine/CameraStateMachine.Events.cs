using DAraz;
using VeltEngine;
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// What happens to the player and in the world, as triggers of templates.
partial class CameraStateMachine
{
    const float SmallestZoom = 0.05f;
    const double HealthCheckPeriod = 5;


    readonly List<(EEventLocalType Event, IEventHandler Handler)> handlers = [];
    double healthCheckTime_;

    void Listen(bool on)
    {
        var world = ZWorld.Instance;
        if (!on)
        {
            foreach (var (type, handler) in handlers)
                world.UnregWorldEvent(type, handler);
            handlers.Clear();
            return;
        }
        world.RegWorldEvent(EEventLocalType.PlayerModelLoadSucceed, Keep(EEventLocalType.PlayerModelLoadSucceed, new ZEventHandler(onPlayerModelLoadComplete)));
        world.RegWorldEvent(EEventLocalType.PlayerModelUnload, Keep(EEventLocalType.PlayerModelUnload, new ZEventHandler(onPlayerModelDestroy)));
        world.RegWorldEvent(EEventLocalType.CameraViewRot, Keep(EEventLocalType.CameraViewRot, new ZEventHandler<Vector2>(onUpdateRot)));
        world.RegWorldEvent(EEventLocalType.CameraMouseWheel, Keep(EEventLocalType.CameraMouseWheel, new ZEventHandler<float>(onUpdateZoom)));
        world.RegWorldEvent(EEventLocalType.CameraStateChange, Keep(EEventLocalType.CameraStateChange, new ZEventHandler<int, int>(onCameraStateChange)));

        T Keep<T>(EEventLocalType type, T handler) where T : IEventHandler
        {
            handlers.Add((type, handler));
            return handler;
        }
    }

    void onPlayerModelLoadComplete()
    {
        ForceToTransit(ECameraState.Default);
        CmTargetGroup!.DoUpdate();
        TargetCmLookAt!.Position = CmTargetGroup.Transform.Position;
        Context!.Raise(ECameraTriggerType.PlayerLoadComplete);
    }

    void onPlayerModelDestroy()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { IsDestroying: false })
            ForceToTransit(ECameraState.Void);
    }

    void onUpdateRot(Vector2 value)
    {
        var context = Context!;
        (context.CameraRotXDelta, context.CameraRotYDelta) = (value.X * context.CameraRotRateX, -value.Y * context.CameraRotRateY);
        if (value == Vector2.Zero)
            return;
        context.Raise(ECameraTriggerType.UpdateRot);
        context.NeedLookAtOffset = false;
    }

    void onUpdateZoom(float delta)
    {
        var isMeant = MathF.Abs(delta) >= SmallestZoom;
        Context!.CameraRollDelta = isMeant ? -delta : 0;
        Context.Raise(ECameraTriggerType.UpdateZoom, isMeant);
    }

    void onCameraStateChange(int lastState, int newState)
    {
        (Context!.CameraStateLast, Context.CameraStateNew) = (lastState, newState);
        Context.Raise(ECameraTriggerType.CameraStateChange);
    }

    /// <summary>Puts right what a template or a script left behind, every few seconds.</summary>
    void healthCheck()
    {
        if (Time.UnscaledNow - healthCheckTime_ < HealthCheckPeriod || StageMgr.Instance.IsSwitching)
            return;
        healthCheckTime_ = Time.UnscaledNow;
        if (Current.HasOffsetError())
            Current.FixOffsetError();
    }
}
