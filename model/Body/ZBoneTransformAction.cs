using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The same for a bone that is an object of the scene.</summary>
sealed class ZBoneTransformAction : BindBoneTransform, IBoneTransformAction
{
    readonly Transform bone;

    public ZBoneTransformAction(Transform bone)
    {
        this.bone = bone;
        Read();
    }

    public override bool HasSync => base.HasSync && bone;

    public override bool Add(ref BoneTransformBinder binder)
    {
        // It moves on while nobody follows it.
        if (IsEmpty && bone)
            Read();
        return base.Add(ref binder);
    }

    public void CallActions()
    {
        if (!IsEmpty && bone)
            Read();
    }

    void Read() => SyncTransform(new() { pos = bone.Position, rot = bone.Rotation, scale = bone.LossyScale });
}
