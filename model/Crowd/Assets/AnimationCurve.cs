using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>One number of a bone over time.</summary>
public struct AnimationCurve
{
    public BindingType bindingType;

    /// <summary>0 for x, 3 for w.</summary>
    public short channelIndex;
    public BlobArray<KeyFrame> keyFrames;
}
