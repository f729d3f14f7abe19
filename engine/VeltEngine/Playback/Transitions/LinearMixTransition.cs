namespace VeltEngine.Playback;

[Serializable]
public sealed class LinearMixTransition : PlayTransition
{
    public AnimationClip?[] Animations = [];

    /// <summary>Of each clip; 1 for those beyond its end.</summary>
    public float[] Speeds = [];
    public float[] Thresholds = [];
    public float DefaultParameter;
}
