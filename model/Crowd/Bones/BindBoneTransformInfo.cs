/*
 * Keeps one record per followed bone hash, made at the first bind and reused after its last binder
 * has left, until Release marks them all and empties the table.
 */
namespace Orvex.ZGame;

/// <summary>The bones of one body that somebody follows, or has followed: effects come and go on the same few.</summary>
public sealed class BindBoneTransformInfo
{
    readonly Dictionary<Hash128, BindBoneTransform> bindDict_ = [];

    public void BindTransform(Hash128 bone, ref BoneTransformBinder binder)
    {
        // A record without binders gets no places from SyncTransform, so what it holds may be old;
        // Forget makes HasSync false until the next sync.
        if (!bindDict_.TryGetValue(bone, out var followed))
            bindDict_.Add(bone, followed = new());
        else if (followed.IsEmpty)
            followed.Forget();
        followed.Add(ref binder);
    }

    public void UnbindTransform(Hash128 bone, ref BoneTransformBinder binder)
    {
        if (bindDict_.TryGetValue(bone, out var followed))
            followed.Remove(ref binder);
    }

    public void SyncTransform(Hash128 bone, in BoneTransform place)
    {
        if (bindDict_.TryGetValue(bone, out var followed) && !followed.IsEmpty)
            followed.SyncTransform(place);
    }

    public void Release()
    {
        // Binders still hold these records, so they are marked before the table lets go of them;
        // the next read of a binder then asks its target again.
        foreach (var followed in bindDict_.Values)
            followed.Release();
        bindDict_.Clear();
    }
}
