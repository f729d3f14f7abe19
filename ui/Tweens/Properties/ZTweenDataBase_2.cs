using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <typeparam name="T">What the property holds.</typeparam>
/// <typeparam name="TEnd">What its start and its end are stored as.</typeparam>
[Serializable]
public abstract class ZTweenDataBase<T, TEnd> : ZTweenDataBase where T : struct
{
    [SerializeField] private protected TEnd from_ = default!, to_ = default!;

    private protected T curVal;

    private protected ZTweenDataBase() { }

    private protected ZTweenDataBase(MotweenProviderConfigCurve config, Func<Vector4, TEnd> share) : base(config) =>
        (from_, to_) = (share(config.From), share(config.To));

    /// <summary>The tween counts from its own last value, whatever else moves the target.</summary>
    private protected T Get() => curVal;

    private protected void Set(T value)
    {
        curVal = value;
        if (Target)
            Write(value);
    }

    private protected abstract void Write(T value);

    private protected override Tween CreateTween(float duration) => Tweens.To(Get, Set, (T)(object)to_!, duration);

    private protected override void OnInit() => curVal = (T)(object)from_!;
}
