/*
 * Ties effect objects of a timeline to things they should follow. InitTrack goes through the
 * clips, FindTarget turns a track's name into a transform, and the handler's FollowBind joins the
 * two with the offsets stored for the clip. BindHandler has to be set before InitTrack runs, or
 * nothing is bound.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Plays effects beside a cutscene. The names of its tracks say what they follow: an actor, a camera, or a cart on its rail.</summary>
public sealed class FxTimelineController : VeltBehaviour
{
    const string Actor = "演员", Camera = "相机", Rail = "滑轨";

    public ESerializationDict<ControlTrackClip, ExtraBindingEffect> EffectBindingDict = new();

    public IFxBindHandler? BindHandler { get; set; }

    TimelineDirector? Director => GetComponent<TimelineDirector>();

    public async VeltTask InitTrack(ZCancelSource cancelSource)
    {
        if (BindHandler is not { } handler || Director is not { Asset: TimelineAsset timeline } director)
            return;
        // A clip is passed over when it has no stored binding, when FindTarget gives null, or when
        // its source object does not resolve; the others still get bound.
        foreach (var track in timeline.OutputTracks.ToArray())
            foreach (var clip in track.Clips)
                if (clip.Asset is ControlTrackClip asset && EffectBindingDict.TryGetValue(asset, out var binding)
                    && await FindTarget(handler, track, clip, binding, cancelSource) is { } target && asset.SourceObject.Resolve(director) is { } source && source)
                    handler.FollowBind(source.Transform, target, binding.OffsetPosition, Quaternion.Euler(binding.OffsetRotation), binding.IsLocal, binding.DisableRotate);
    }

    async VeltTask<Transform?> FindTarget(IFxBindHandler handler, TrackAsset track, TimelineClip clip, ExtraBindingEffect binding, ZCancelSource cancelSource)
    {
        // Camera and rail names lose their prefix before the lookup: "相机_A" asks for "A". Actor
        // names are looked up whole, prefix included.
        var name = track.Name;
        if (name.StartsWith(Camera))
            return handler.TryGetCameraBindingItemByName(name.Replace(Camera + "_", ""), out var camera) ? camera.CamrigCamera!.Transform : null;
        if (name.StartsWith(Rail))
            return handler.TryGetComponentByName<CamrigDollyCart>(name.Replace(Rail + "_", ""), out var cart) ? cart.Transform : null;
        if (!name.StartsWith(Actor) || !handler.TryGetActorModelData(name, out var actor) || actor.Model is not { } model)
            return null;
        var point = binding.ParentObject ?? "";
        var handle = await handler.CreateHandle(point, model, cancelSource);
        // Fetched after the await, because a ref local cannot live across one. Binding through it
        // writes into the handler's own record.
        ref var binder = ref handler.GetHandleBindData(handle).Binder;
        // Bones are tried first, then mount points. A model without MountComp yields null, which
        // passes the test, so the error below is for one whose MountComp refuses the point.
        if (model.ModelGoComp?.TryBindTransform(point, ref binder) == true || model.MountComp?.TryBindTransform(point, ref binder, binding.MountPointType) != false)
            return handle.Transform;
        ZDebug.LogError($"[TimelineController]{Scenode.Name}轨道{name}的特效{clip.DisplayName}未找到{actor.Scenode?.Name ?? "Null"}的挂点{point}");
        return null;
    }
}
