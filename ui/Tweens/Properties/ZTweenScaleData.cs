/*
 * Scales all three axes at once, from from_ or from the present scale.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenScaleData : ZTweenScaleDataBase<Vector3>
{
    /// <summary>
    /// An end of 1 leaves the size as it is.
    /// </summary>
    public ZTweenScaleData() => from_ = to_ = Vector3.One;

    public ZTweenScaleData(MotweenProviderConfigCurve config) : base(config, static v => (Vector3)v) { }

    private protected override void OnInit() => curVal = ingoreForm_ ? Scale : from_;

    private protected override void Write(Vector3 value) => Scale = value;

    private protected override void Restore(Vector3 scale) => Write(scale);
}
