namespace Halvor.Rendering;

/// <summary>A flash of an effect that lights what is round it for a moment. The two that count most shine.</summary>
public sealed class EffectLight : VeltBehaviour
{
    const float Unseen = -1;

    [SerializeField] Color lightColor_ = Color.White;
    /// <summary>In tens of metres.</summary>
    [SerializeField] float lightRange_ = 1;
    /// <summary>How bright it is over its seconds; its last point ends it.</summary>
    [SerializeField] KeyframeCurve animiCuve = KeyframeCurve.Linear(0, 1, 1, 1);
    float aniIndex;
    Camera? camera_;

    public Color lightColor => lightColor_ with { A = lightColor_.A * animiCuve.Evaluate(aniIndex) };
    public float lightRange => lightRange_;

    /// <summary>How far before the camera it is; below 0 where nobody sees it.</summary>
    public float GetSortWeight()
    {
        if (camera_ is not { } camera || !camera)
            return Unseen;
        var seen = camera.WorldToViewport(Transform.Position);
        return seen.X is >= 0 and <= 1 && seen.Y is >= 0 and <= 1 && seen.Z >= 0 && seen.Z <= camera.Far ? seen.Z : Unseen;
    }

    public void OnTimer()
    {
        aniIndex += Time.DeltaTime;
        if (animiCuve.Length == 0 || aniIndex > animiCuve[^1].Time)
            ZEffectLightPass.Instance?.RemoveEffectLight(this);
    }

    protected override void Awake() => camera_ = Camera.Main;

    protected override void OnEnable()
    {
        aniIndex = 0;
        if (ZEffectLightPass.IsRuntimeActive)
            ZEffectLightPass.Instance!.AddEffectLight(this);
    }

    protected override void OnDisable() => ZEffectLightPass.Instance?.RemoveEffectLight(this);

    protected override void Update()
    {
        if (ZEffectLightPass.IsRuntimeActive)
            OnTimer();
    }
}
