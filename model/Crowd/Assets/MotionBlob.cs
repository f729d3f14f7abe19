using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A clip, or several that are mixed by one or two numbers.</summary>
public struct MotionBlob
{
    ushort kind;
    public FixedString128 clipName;
    public BlobArray<ChildMotionBlob> childMotions;

    public AnimationStateType type { readonly get => (AnimationStateType)kind; set => kind = (ushort)value; }
}
