using VeltEngine;

namespace Orvex.ZGame.Timeline;

/// <summary>An object that stays on a bone of a model, so that tracks and cameras can hold on to it.</summary>
public struct HandleBindData
{
    public string BindName;
    public ZModel Model;
    public Transform Transform;
    public BoneTransformBinder Binder;

    public readonly void SyncTransform()
    {
        if (!Transform)
            return;
        var bone = Binder.Value;
        Transform.SetPositionAndRotation(bone.pos, bone.rot);
        Transform.LocalScale = bone.scale;
    }
}
