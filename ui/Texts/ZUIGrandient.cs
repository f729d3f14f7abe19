using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Tints the graphic beside it with the colours of a gradient.</summary>
public sealed partial class ZUIGrandient : MeshEffect
{
    [SerializeField] EGradientMode gradientMode_;
    [SerializeField] ColorGradient? gradientColor_ = new();

    /// <summary>In degrees; 0 runs to the right, 90 upwards.</summary>
    [SerializeField] int gradientAngle_;

    /// <summary>Above 1 only the middle of an angled gradient shows.</summary>
    [SerializeField] float zoom_ = 1;
    [SerializeField] bool isAddTexture_;

    /// <summary>What the gradient spans at least.</summary>
    [SerializeField] float left_, right_, bottom_, top_;

    public EGradientMode GradientMode => gradientMode_;

    public override void ModifyMesh(UIMesh m)
    {
        if (!IsActive() || m.Count == 0 || gradientColor_ == null || isAddTexture_)
            return;
        var (left, right, bottom, top) = (left_, right_, bottom_, top_);
        for (var i = 0; i < m.Count; i++)
        {
            m.Get(i, out var vertex);
            (left, right) = (Math.Min(left, vertex.Position.X), Math.Max(right, vertex.Position.X));
            (bottom, top) = (Math.Min(bottom, vertex.Position.Y), Math.Max(top, vertex.Position.Y));
        }
        for (var i = 0; i < m.Count; i++)
        {
            m.Get(i, out var vertex);
            vertex.Color = gradientColor_.Evaluate(PlaceOf((vertex.Position.X - left) / (right - left), (vertex.Position.Y - bottom) / (top - bottom))) * (Color)vertex.Color;
            m.Set(i, vertex);
        }
    }

    /// <summary>On the gradient, for a point of the mesh from its lower left corner on.</summary>
    float PlaceOf(float u, float v)
    {
        if (gradientMode_ != EGradientMode.Angle)
            return gradientMode_ == EGradientMode.Vertical ? 1 - v : u;
        var (sin, cos) = MathF.SinCos(-gradientAngle_ * Mathf.Deg2Rad);
        var corner = Math.Abs(cos - sin) / 2;
        var along = ((u - 0.5f) * cos - (v - 0.5f) * sin + corner) / (2 * corner);
        var half = Mathf.Clamp01(zoom_ / 2);
        return Mathf.Clamp01((along + half - 0.5f) / (2 * half));
    }
}
