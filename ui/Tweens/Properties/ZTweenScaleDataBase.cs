/*
 * Gives scale tweens access to the target's local scale. It goes through Transform, so unlike a
 * move it needs no RectTransform, but the target must exist.
 */
namespace Orvex.ZUi;

[Serializable]
public abstract class ZTweenScaleDataBase<T> : ZTweenDataBase<T, T> where T : struct
{
    private protected ZTweenScaleDataBase() { }

    private protected ZTweenScaleDataBase(MotweenProviderConfigCurve config, Func<Vector4, T> share) : base(config, share) { }

    private protected Vector3 Scale
    {
        get => Target.Transform.LocalScale;
        set => Target.Transform.LocalScale = value;
    }

    public sealed override void Restoration(MotweenProviderRectData saved) => Restore(saved.LocalScale);

    private protected abstract void Restore(Vector3 scale);
}
