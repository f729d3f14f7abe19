/*
 * Passes one number to the shader through the UV1 data of the mesh, in all four components.
 * Setting a new WhiteBalance marks the mesh dirty, and OnPopulateMesh writes the number after the
 * base class has built and cut the bar.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Tells the shader of its material how warm or cold the picture is.</summary>
public sealed class ZWhiteBalanceImg : ZSlicedFilledImage
{
    public new const string DEFAULT_NAME = "ZWhiteBalanceImg";
    public new const string SHORT_NAME = "WhiteBalanceImg";

    [SerializeField] float whiteBalance_;

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public float WhiteBalance
    {
        get => whiteBalance_;
        set
        {
            if (whiteBalance_ == value)
                return;
            whiteBalance_ = value;
            SetVerticesDirty();
        }
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        base.OnPopulateMesh(m);
        m.SetUv1(new(whiteBalance_, whiteBalance_, whiteBalance_, whiteBalance_));
    }
}
