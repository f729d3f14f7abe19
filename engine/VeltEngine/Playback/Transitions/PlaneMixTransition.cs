namespace VeltEngine.Playback;

[Serializable]
public sealed class PlaneMixTransition : PlayTransition
{
    public AnimationClip?[] Animations = [];

    /// <summary>Of each clip; 1 for those beyond its end.</summary>
    public float[] Speeds = [];
    public Vector2[] Thresholds = [];
    public Vector2 DefaultParameter;
    public PlaneMixKind Kind;
}
