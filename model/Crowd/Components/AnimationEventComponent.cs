using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Something that a clip tells of in this frame. Only bodies that have the buffer, and <see cref="PreviousProcessedAnimationComponent"/>, are told.</summary>
public struct AnimationEventComponent : IBufferElement
{
    public uint nameHash;
    public float floatParam;
    public int intParam;
    public uint stringParamHash;
}
