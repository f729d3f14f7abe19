namespace Orvex.ZGame;

/// <summary>The bones of one body that somebody follows.</summary>
public sealed class BindBoneTransformInfo
{
    readonly Dictionary<Hash128, BindBoneTransform> bindDict_ = [];

    public void BindTransform(Hash128 bone, ref BoneTransformBinder binder)
    {
        if (!bindDict_.TryGetValue(bone, out var followed))
            bindDict_.Add(bone, followed = new());
        followed.Add(ref binder);
    }

    public void UnbindTransform(Hash128 bone, ref BoneTransformBinder binder)
    {
        if (bindDict_.TryGetValue(bone, out var followed) && followed.Remove(ref binder) && followed.IsEmpty)
            bindDict_.Remove(bone);
    }

    public void SyncTransform(Hash128 bone, in BoneTransform place)
    {
        if (bindDict_.TryGetValue(bone, out var followed))
            followed.SyncTransform(place);
    }

    public void Release()
    {
        foreach (var followed in bindDict_.Values)
            followed.Release();
        bindDict_.Clear();
    }
}
