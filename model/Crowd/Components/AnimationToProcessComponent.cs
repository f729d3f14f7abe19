using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A clip that has a part in the present pose.</summary>
public struct AnimationToProcessComponent : IBufferElement
{
    /// <summary>Within its layer.</summary>
    public float weight;

    /// <summary>In lengths of the clip, also those that have passed.</summary>
    public float time;
    public ExternalBlobPtr<AnimationClipBlob> animation;

    /// <summary>Unset for the whole body.</summary>
    public ExternalBlobPtr<AvatarMaskBlob> avatarMask;
    public AnimationBlendingMode blendMode;
    public float layerWeight;
    public int layerIndex;
    public uint stateID;
}
