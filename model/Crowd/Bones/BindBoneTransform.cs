namespace Orvex.ZGame;

/// <summary>One bone with those who follow it. They see where it was when the frame's animation had ended.</summary>
public class BindBoneTransform : IBindBoneTransform
{
    readonly List<uint> binders_ = [];
    BoneTransform boneTransform_ = BoneTransformBinder.DefaultBoneTransform;
    bool hasSync_, isReleased;

    public virtual bool HasSync => hasSync_ && !isReleased;
    public bool IsEmpty => binders_.Count == 0;

    public ref readonly BoneTransform GetBoneTransformRef() => ref boneTransform_;

    public void SyncTransform(in BoneTransform place) => (boneTransform_, hasSync_) = (place, true);

    /// <summary>Nobody has looked where it is for a while.</summary>
    public void Forget() => hasSync_ = false;

    public virtual bool Add(ref BoneTransformBinder binder)
    {
        if (binder.BindInfo == this)
            return true;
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

    /// <summary>The body is gone: binders look for their bone anew.</summary>
    public void Release() => isReleased = true;
}
