using DAraz;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

/// <summary>How tracks find whom they are about.</summary>
static class TrackActors
{
    /// <summary>The one whose name the group of the track bears.</summary>
    public static ActorModelData? ActorOf(this ITrackBindHandler handler, TrackAsset track) =>
        track.Group is { } group && group && handler.TryGetActorModelData(group.Name, out var actor) ? actor : null;

    /// <summary>Something that stays on a point of an actor; null where there is no such actor or point.</summary>
    public static async VeltTask<Transform?> FollowPoint(this ITrackBindHandler handler, string? actorName, string? point, ZCancelSource cancelSource)
    {
        if (string.IsNullOrEmpty(actorName) || actorName == ExtraBindingCamera.Nobody || string.IsNullOrEmpty(point)
            || !handler.TryGetActorModelData(actorName, out var actor) || actor.Model is not { ModelGoComp: { } body } model)
            return null;
        var handle = await handler.CreateHandle(point, model, cancelSource);
        return body.TryBindTransform(point, ref handler.GetHandleBindData(handle).Binder) ? handle.Transform : null;
    }
}
