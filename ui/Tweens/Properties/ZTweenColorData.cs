using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Tints a graphic. What was captured of the target has no colour to go back to.</summary>
[Serializable]
public sealed class ZTweenColorData : ZTweenDataBase<Color, Color>
{
    Graphic? graphic_;

    public ZTweenColorData() => from_ = to_ = Color.White;

    public ZTweenColorData(MotweenProviderConfigCurve config) : base(config, static v => new Color(v.X, v.Y, v.Z, v.W)) { }

    Graphic? Graphic => graphic_ ? graphic_ : graphic_ = Target.GetComponent<Graphic>();

    private protected override void Write(Color value)
    {
        if (Graphic is { } graphic)
            graphic.color = value;
    }

    public override void Restoration(MotweenProviderRectData saved) { }
}
