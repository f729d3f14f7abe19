using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Names what a clip plays that the timeline leaves open.</summary>
[Serializable]
public sealed class ExtraBindingAnimClip : ExtraBindingItem
{
    public AnimationTrackClip? BindingKey;
}
