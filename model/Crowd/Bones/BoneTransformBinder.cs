namespace Orvex.ZGame;

/// <summary>
/// Follows one bone of a model. Whoever needs the place of a bone keeps one of these, which is cheap, lives through unloads of
/// the model, and finds its bone again afterwards.
/// </summary>
public struct BoneTransformBinder
{
    public static readonly BoneTransform DefaultBoneTransform = new() { rot = Quaternion.Identity, scale = Vector3.One };

    static uint bindIDGen_;

    IBindBoneTransformTarget? bindTarget_;
    string? bindTargetBone_;
    BoneTransform? last_;

    public IBindBoneTransform? BindInfo { get; private set; }

    /// <summary>0 while it follows nothing.</summary>
    public uint BindID { get; private set; }

    public readonly bool IsBound => BindInfo is { HasSync: true };
    public readonly bool IsNotBound => !IsBound;

    /// <summary>Where the bone was last, while there is none.</summary>
    public BoneTransform Value
    {
        get
        {
            if (IsNotBound)
                bindTarget_?.TryBindTransform(bindTargetBone_, ref this);
            if (IsBound)
                last_ = BindInfo!.GetBoneTransformRef();
            return last_ ?? BindInfo?.GetBoneTransformRef() ?? DefaultBoneTransform;
        }
    }

    public Vector3 Position => Value.pos;
    public Quaternion Rotation => Value.rot;
    public Vector3 Scale => Value.scale;

    /// <returns>false while there is no such bone; it is looked for each time</returns>
    public bool TryGetPosition(out Vector3 position)
    {
        position = Position;
        return IsBound;
    }

    /// <summary>Binds when it is first read.</summary>
    public void SetBindTarget(IBindBoneTransformTarget? target, string? targetBone) => (bindTarget_, bindTargetBone_) = (target, targetBone);

    /// <summary>Until the place of the bone is known, the last one counts.</summary>
    public uint Bind(IBindBoneTransform boneTransform)
    {
        var last = last_;
        BindInfo?.Remove(ref this);
        (BindInfo, last_) = (boneTransform, last);
        return BindID = ++bindIDGen_;
    }

    public void Unbind()
    {
        bindTarget_?.UnBindTransform(bindTargetBone_, ref this);
        Clear();
    }

    /// <summary>Forgets the bone without telling it.</summary>
    public void Clear() => this = default;
}
