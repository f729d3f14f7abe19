namespace Orvex.ZUi;

/// <summary>Scales along one axis and leaves the others alone.</summary>
[Serializable]
public abstract class ZTweenAxisScaleData : ZTweenDataBase<float, float>
{
    readonly int axis;

    private protected ZTweenAxisScaleData(int axis) => (this.axis, from_, to_) = (axis, 1, 1);

    private protected ZTweenAxisScaleData(int axis, MotweenProviderConfigCurve config) : base(config, v => v[axis]) => this.axis = axis;

    private protected override void Write(float value)
    {
        var scale = Target.Transform.LocalScale;
        scale[axis] = value;
        Target.Transform.LocalScale = scale;
    }

    public override void Restoration(MotweenProviderRectData saved) => Write(saved.LocalScale[axis]);
}
