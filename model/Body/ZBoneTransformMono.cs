/*
 * Wraps its own transform in a ZBoneTransformAction and forwards all calls to it. LateUpdate reads
 * the transform anew, which costs nothing while nobody follows, and OnDestroy releases the source.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets others follow the object that it sits on as they follow bones.</summary>
public sealed class ZBoneTransformMono : VeltBehaviour, IBindBoneTransform, IBoneTransformAction
{
    /// <summary>
    /// Made in Awake; no member may be used before that.
    /// </summary>
    ZBoneTransformAction source = null!;

    public bool HasSync => source.HasSync;

    public ref readonly BoneTransform GetBoneTransformRef() => ref source.GetBoneTransformRef();

    public bool Add(ref BoneTransformBinder binder) => source.Add(ref binder);

    public bool Remove(ref BoneTransformBinder binder) => source.Remove(ref binder);

    public void CallActions() => source.CallActions();

    protected override void Awake() => source = new(Transform);

    protected override void LateUpdate() => CallActions();

    protected override void OnDestroy() => source.Release();
}
