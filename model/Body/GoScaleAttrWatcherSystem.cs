/*
 * Carries the size attributes of models over to their bodies and runs gradual changes of scale.
 * The constructor ties each attribute to a handler that reads it and writes to the body. A new
 * target scale starts a zoom, kept in ModelAttrGoZoomComponent; Tick then writes the scale
 * attribute step by step until EndZoom sets the target itself. Changes of the body's scale go
 * through SetScale, which also updates the radius used for detail levels and the look-at point.
 */
using Orvex.Util;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Gives bodies their size and shape, and lets them grow and shrink.</summary>
[RegisterService]
public sealed class GoScaleAttrWatcherSystem : ZSystemBase, ITickable
{
    const float LookAtScaleRate = 0.78f;

    /// <summary>Up to where heads reach in their pictures.</summary>
    const float PortraitHeight = 1.84f;

    readonly IPureEntityQuery<ModelAttrGoZoomComponent> zoomQuery;

    public GoScaleAttrWatcherSystem(IPureEntityQuery<ModelAttrGoColliderComponent> colliderQuery, IPureEntityQuery<ModelAttrGoScaleComponent> scaleQuery,
        IPureEntityQuery<ModelAttrLogicHeightComponent> logicHeightQuery, IPureEntityQuery<ModelAttrBeHitOffsetComponent> beHitQuery,
        IPureEntityQuery<ModelAttrGoNormalHeightComponent> normalHeightQuery, IPureEntityQuery<ModelAttrGoScaleRideAdjustComponent> rideQuery,
        IPureEntityQuery<ModelAttrGoScaleTargetComponent> targetQuery, IPureEntityQuery<ModelAttrGoZoomComponent> zoomQuery, ISubscriber<RefreshGoScaleEvent> refresh)
    {
        this.zoomQuery = zoomQuery;
        colliderQuery.Follow<ModelAttrGoColliderComponent>(this, OnAttrGoColliderChanged);
        logicHeightQuery.Follow<ModelAttrLogicHeightComponent>(this, static model => model.ModelGoComp?.LogicHeight = model.TryGetAttrLogicHeight(out var height) ? height : 0);
        beHitQuery.Follow<ModelAttrBeHitOffsetComponent>(this, static model => model.ModelGoComp?.BeHitOffset = model.PureComponents.Get<ModelAttrBeHitOffsetComponent>().Value);
        normalHeightQuery.Follow<ModelAttrGoNormalHeightComponent>(this, OnNormalHeightChanged);
        scaleQuery.Follow<ModelAttrGoScaleComponent>(this, OnAttrGoScaleChanged);
        // Shares the handler of the plain scale, since both lead to applying the final scale anew.
        rideQuery.Follow<ModelAttrGoScaleRideAdjustComponent>(this, OnAttrGoScaleChanged);
        targetQuery.Subscribe<PureComponentChangedEvent<ModelAttrGoScaleTargetComponent>>(change =>
        {
            if (change.Aspect.Entity is ZModel model)
                OnAttrGoScaleTargetChanged(model, change.Read().Value.Value);
        }).DisposeWith(this);
        // Goes straight to SetScale, so a refresh also reaches riders, whom OnAttrGoScaleChanged
        // passes over.
        refresh.Subscribe(asked =>
        {
            if (asked.Model is { } model)
                SetScale(model, asked.IgnoreScale ? 1 : model.GetAttrGoScaleFinal());
        }).DisposeWith(this);
    }

    /// <summary>Moves on whoever is growing or shrinking.</summary>
    public void Tick()
    {
        foreach (var aspect in zoomQuery)
        {
            // Culled models are skipped but lose no time: progress is reckoned from the start
            // time, so one that comes back goes on where it would have been.
            if (aspect.Entity is not ZModel { IsCulled: false } model || aspect.Read().Value is not { IsZooming: true } zoom)
                continue;
            var way = zoom.ZoomTargetScale - zoom.ZoomStartScale;
            // How far the scale has moved, without sign. From 2 to 1 at speed 0.5, one unit of
            // time gives 0.5 and so a scale of 1.5; after two units it reaches 1 and the zoom
            // ends.
            var done = (float)(ZTimeUtils.FrameTime - zoom.ZoomStartTime) * zoom.ZoomSpeed;
            // A speed of 0 would never arrive, so it jumps to the target; ending on the target
            // also prevents overshooting.
            if (zoom.ZoomSpeed == 0 || done >= MathF.Abs(way))
                EndZoom(model, zoom.ZoomTargetScale);
            else
                model.SetAttrGoScale(zoom.ZoomStartScale + done * MathF.Sign(way));
        }
    }

    static void OnAttrGoColliderChanged(ZModel model)
    {
        if (model.ModelGoComp is not { } body)
            return;
        var collider = model.PureComponents.Get<ModelAttrGoColliderComponent>();
        (body.Length, body.Radius) = (collider.Length, collider.Radius);
        // Without a height the body keeps the one it has.
        if (collider.Height is { } height)
            body.Height = height;
        ZModelLodManager.Instance.UpdateRadiusScale(model.Uuid, body.Radius, model.GetAttrGoScaleFinal());
    }

    static void OnAttrGoScaleChanged(ZModel model)
    {
        // Riders are as large as their mounts carry them.
        if (model.EntType == EEntityType.EntChar && model.HasParent())
            return;
        SetScale(model, model.GetAttrGoScaleFinal());
        model.MountComp?.UpdateMountScale();
    }

    static void SetScale(ZModel model, float scale)
    {
        // A scale of 0 is not applied: the body keeps its last size, and the frame is not
        // recorded.
        if (model.ModelGoComp is not { } body || scale == 0)
            return;
        model.PureComponents.Get<ModelExecutedRecord>().GoScaleAttrChanged = Time.FrameCount;
        body.Scale = new Vector3(scale, scale, scale);
        ZModelLodManager.Instance.UpdateRadiusScale(model.Uuid, body.Radius, scale);
        OnShapeChanged(model);
    }

    static void OnNormalHeightChanged(ZModel model)
    {
        // Shifts the model so that heads of different heights end at the same line: a height of
        // 1.5 is raised by 0.34, one of 1.84 not at all.
        if (model.EModelRTType == EModelRTType.HeadRT && model.TryGetAttrGoNormalHeight(out var height))
            model.SetAttrGoPosition(new(0, PortraitHeight - height, 0));
        OnShapeChanged(model);
    }

    static void OnShapeChanged(ZModel model)
    {
        // The graph is started only when IsFirst says so, but the look-at point is placed on every
        // call, since height or scale may have changed again.
        if (ModelChanges.IsFirst(ref model.PureComponents.Get<ModelExecutedRecord>().GoScalePostAttrChanged))
            model.AnimHeadComp?.StartPauseGraph();
        PlaceLookAt(model);
    }

    /// <summary>Others look a body in the face, however tall it is.</summary>
    static void PlaceLookAt(ZModel model)
    {
        // The point is local to the scaled body, so the scale is divided out: height 1.8 at scale
        // 2 gives 0.702, which the body enlarges to 1.404, that is 0.78 of 1.8. The test for more
        // than 0 guards the division.
        if (model.TryGetAttrGoNormalHeight(out var height) && model.GetAttrGoScaleFinal() is var scale and > 0)
            model.ModelGoComp?.ModelScenode?.SetLocalPosition("lookat_point", new Vector3(0, height * LookAtScaleRate / scale, 0));
    }

    static void OnAttrGoScaleTargetChanged(ZModel model, float target)
    {
        // A zoom that still runs is finished at once, so that the new one starts from its target
        // and not from a value halfway.
        if (model.PureComponents.Get<ModelAttrGoZoomComponent>() is { IsZooming: true } running)
            EndZoom(model, running.ZoomTargetScale);
        // Read after the running zoom has ended, because EndZoom changes it.
        var now = model.GetAttrGoScale();
        // With no speed, or with the target as good as reached, there is nothing to spread over
        // time.
        if (model.PureComponents.Get<ModelAttrGoZoomComponent>() is { ZoomSpeed: var speed } && (speed == 0 || Mathf.Approximately(target, now)))
        {
            EndZoom(model, target);
            return;
        }
        // Taken by reference, so that the assignment below changes the stored component and not a
        // copy; the speed is left as it was.
        ref var zoom = ref model.PureComponents.Get<ModelAttrGoZoomComponent>();
        (zoom.IsZooming, zoom.ZoomTargetScale, zoom.ZoomStartScale, zoom.ZoomStartTime) = (true, target, now, ZTimeUtils.FrameTime);
    }

    static void EndZoom(ZModel model, float scale)
    {
        // The zoom is marked as ended before the scale is set, so whatever reacts to the new scale
        // finds no zoom running.
        ref var zoom = ref model.PureComponents.Get<ModelAttrGoZoomComponent>();
        (zoom.IsZooming, zoom.ZoomTargetScale) = (false, scale);
        model.SetAttrGoScale(scale);
    }
}
