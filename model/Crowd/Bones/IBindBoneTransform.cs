namespace Orvex.ZGame;

/// <summary>A bone that somebody follows.</summary>
public interface IBindBoneTransform
{
    /// <summary>Its place is known.</summary>
    bool HasSync { get; }

    ref readonly BoneTransform GetBoneTransformRef();

    bool Add(ref BoneTransformBinder binder);

    bool Remove(ref BoneTransformBinder binder);
}
