namespace Orvex.ZUi;

/// <summary>Turns about one axis; the angles about the others are 0.</summary>
[Serializable]
public abstract class ZTweenAxisRotData : ZTweenRotDataBase<float>
{
    readonly int axis;

    private protected ZTweenAxisRotData(int axis) => this.axis = axis;

    private protected ZTweenAxisRotData(int axis, MotweenProviderConfigCurve config) : base(config, v => v[axis]) => this.axis = axis;

    private protected override Vector3 AnglesOf(float end)
    {
        var angles = Vector3.Zero;
        angles[axis] = end;
        return angles;
    }
}
