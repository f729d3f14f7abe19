namespace Orvex.ZGame;

/// <summary>Has bones that can be followed.</summary>
public interface IBindBoneTransformTarget
{
    /// <param name="name">empty for the whole body</param>
    /// <returns>false while there is no such bone; the binder asks again when it is read</returns>
    bool TryBindTransform(string? name, ref BoneTransformBinder binder);

    void UnBindTransform(string? boneName, ref BoneTransformBinder binder);
}
