/*
 * Lets the timeline of an effect find a cutscene's actors, cameras and components by name, and
 * hang objects on points of a model.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using VeltEngine;

namespace Orvex.ZGame.Timeline;

/// <summary>What a cutscene gives the timeline of its effects.</summary>
public interface IFxBindHandler
{
    bool TryGetActorModelData(string? actorName, out ActorModelData actorModel);

    void FollowBind(Transform source, Transform target, Vector3 offsetPosition, Quaternion offsetRotation, bool isLocal, bool disableRotate);

    bool TryGetCameraBindingItemByName(string? name, [NotNullWhen(true)] out ExtraBindingCamera? binding);

    bool TryGetComponentByName<T>(string? name, [NotNullWhen(true)] out T? component) where T : Component;

    VeltTask<Scenode> CreateHandle(string bindName, ZModel model, ZCancelSource cancelSource);

    /// <summary>
    /// Returned by reference, so a write through the result changes the record itself and not a
    /// copy.
    /// </summary>
    ref HandleBindData GetHandleBindData(Scenode handle);
}
