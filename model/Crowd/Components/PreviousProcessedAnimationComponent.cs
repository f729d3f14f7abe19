using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>How far a clip was in the last frame.</summary>
public struct PreviousProcessedAnimationComponent : IBufferElement
{
    public uint stateHash;
    public float animationTime;
    public ExternalBlobPtr<AnimationClipBlob> animation;
}
