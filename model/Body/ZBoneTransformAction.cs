using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A bone of a scene object with those who follow it. They see where it was when the frame's animation had ended.</summary>
sealed class ZBoneTransformAction(Transform bone) : IBindBoneTransform
{
    readonly List<uint> binders_ = [];
    BoneTransform boneTransform_ = Read(bone);
    bool isReleased;

    public bool HasSync => !isReleased && bone;

    public ref readonly BoneTransform GetBoneTransformRef() => ref boneTransform_;

    public bool Add(ref BoneTransformBinder binder)
    {
        if (binder.BindInfo == this)
            return true;
        binder.BindInfo?.Remove(ref binder);
        binders_.Add(binder.Bind(this));
        return true;
    }

    public bool Remove(ref BoneTransformBinder binder)
    {
        if (!binders_.Remove(binder.BindID))
            return false;
        binder.Clear();
        return true;
    }

    public void CallActions()
    {
        if (binders_.Count > 0 && bone)
            boneTransform_ = Read(bone);
    }

    /// <summary>The body goes back to its pool: binders look for their bone anew.</summary>
    public void Release() => isReleased = true;

    static BoneTransform Read(Transform bone) => new() { pos = bone.Position, rot = bone.Rotation, scale = bone.LossyScale };
}
