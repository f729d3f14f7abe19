namespace VeltEngine.Playback;

/// <summary>A weight on its way to another, by so much a second.</summary>
readonly record struct Fade(float Target, float Speed)
{
    public bool IsOn => Speed > 0;

    public bool IsTowards(float target) => IsOn && Target == target;

    public float Step(float weight, float dt) => Mathf.MoveTowards(weight, Target, Speed * dt);
}
