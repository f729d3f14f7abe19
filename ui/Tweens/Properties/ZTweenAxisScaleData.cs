/*
 * Scales one axis by changing a single component of the current scale, so (1, 1, 1) with 2 on axis
 * 1 becomes (1, 2, 1).
 */
namespace Orvex.ZUi;

/// <summary>Scales along one axis and leaves the others alone.</summary>
[Serializable]
public abstract class ZTweenAxisScaleData : ZTweenScaleDataBase<float>
{
    readonly int axis;

    /// <summary>
    /// Both ends start at 1, because the default of 0 would make the target vanish.
    /// </summary>
    private protected ZTweenAxisScaleData(int axis) => (this.axis, from_, to_) = (axis, 1, 1);

    private protected ZTweenAxisScaleData(int axis, MotweenProviderConfigCurve config) : base(config, v => v[axis]) => this.axis = axis;

    private protected override void Write(float value)
    {
        var scale = Scale;
        scale[axis] = value;
        Scale = scale;
    }

    private protected override void Restore(Vector3 scale) => Write(scale[axis]);
}
