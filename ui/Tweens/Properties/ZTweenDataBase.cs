using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>How one property of an object changes. It owns the tween, which is made once and played again and again.</summary>
[Serializable]
public abstract class ZTweenDataBase
{
    /// <summary>Without one it is the object of the owner.</summary>
    public Scenode? TargetObject;
    public EaseKind EaseType;

    /// <summary>The ease of the kind that is called custom.</summary>
    [SerializeField] internal KeyframeCurve curve = KeyframeCurve.EaseInOut(0, 0, 1, 1);

    /// <summary>Starts from how the target is, where the property allows that.</summary>
    [SerializeField] internal bool ingoreForm_;

    Scenode? go_;

    private protected ZTweenDataBase() { }

    private protected ZTweenDataBase(MotweenProviderConfigCurve config)
    {
        (EaseType, ingoreForm_) = (config.EaseType, config.IngoreForm);
        if (config.Keyframes is { Count: > 0 } keys)
            curve.Keys = [.. keys.Select(key => new Keyframe { Time = key.Time, Value = key.Value, InTangent = key.InTangent, OutTangent = key.OutTangent })];
    }

    /// <summary>Null before the start and after the end.</summary>
    public Tween? Tween { get; private set; }

    private protected Scenode Target => TargetObject ? TargetObject! : go_!;

    private protected RectTransform? Rect => Target && Target.Transform is RectTransform rect ? rect : null;

    /// <summary>The tween waits to be played.</summary>
    public void Init(Scenode go, in TweenTiming timing, object owner)
    {
        go_ = go;
        Tween = CreateTween(timing.Duration * timing.TimeScale).SetDelay(timing.Delay).SetAutoKill(false).SetRelative(timing.Relative)
            .SetLoops(timing.Loops, timing.LoopType).SetTarget(owner);
        if (EaseType == EaseKind.CustomCurve)
            Tween.SetEase(curve);
        else
            Tween.SetEase(EaseType);
        Tween.Pause();
        OnInit();
    }

    public void UnInit()
    {
        go_ = null;
        Tween?.Kill();
        Tween = null;
    }

    public abstract void Restoration(MotweenProviderRectData saved);

    private protected abstract Tween CreateTween(float duration);

    /// <summary>Finds the value that the tween starts from.</summary>
    private protected abstract void OnInit();
}
