namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenScaleData : ZTweenDataBase<Vector3, Vector3>
{
    public ZTweenScaleData() => from_ = to_ = Vector3.One;

    public ZTweenScaleData(MotweenProviderConfigCurve config) : base(config, static v => (Vector3)v) { }

    private protected override void OnInit() => curVal = ingoreForm_ ? Target.Transform.LocalScale : from_;

    private protected override void Write(Vector3 value) => Target.Transform.LocalScale = value;

    public override void Restoration(MotweenProviderRectData saved) => Write(saved.LocalScale);
}
