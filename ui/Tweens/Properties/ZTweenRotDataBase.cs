/*
 * Tweens a rotation whose ends are stored as angles. Subclasses supply the angles through
 * AnglesOf, and Write applies each step below the parent or in the world, as IsLocal says.
 */
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>Turns a part of a view towards angles in degrees.</summary>
[Serializable]
public abstract class ZTweenRotDataBase<TEnd> : ZTweenDataBase<Quaternion, TEnd>
{
    public RotateMode mode;
    public bool IsLocal;

    private protected ZTweenRotDataBase() { }

    private protected ZTweenRotDataBase(MotweenProviderConfigCurve config, Func<Vector4, TEnd> share) : base(config, share) => IsLocal = config.IsLocal;

    private protected abstract Vector3 AnglesOf(TEnd end);

    /// <summary>
    /// Replaces the general tween, which casts the stored end to the tweened type and would fail on
    /// angles. The same holds for OnInit.
    /// </summary>
    private protected override Tween CreateTween(float duration) => Tweens.Rotate(Get, Set, AnglesOf(to_), duration).RotateMode(mode);

    private protected override void OnInit() => curVal = Quaternion.Euler(AnglesOf(from_));

    private protected override void Write(Quaternion value)
    {
        if (Rect is not { } rect)
            return;
        if (IsLocal)
            rect.LocalRotation = value;
        else
            rect.Rotation = value;
    }

    public override void Restoration(MotweenProviderRectData saved) => Write(IsLocal ? saved.LocalRotation : saved.Rotation);
}
