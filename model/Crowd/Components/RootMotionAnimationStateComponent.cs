using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>How far a state had taken the body in the last frame, since it began.</summary>
public struct RootMotionAnimationStateComponent : IBufferElement
{
    public uint uniqueStateID;
    public BoneTransform animationState;
}
