/*
 * Builds the mesh of the picture as a circle, as a centred cutout that keeps the proportions of
 * the texture, or as the plain one of the base class. OnPopulateMesh chooses and looks at the
 * circle first, so IsClip changes nothing there.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

partial class ZRawImage
{
    /// <summary>The middle of the texture fills the rectangle, and nothing is distorted.</summary>
    public bool IsClip
    {
        get => isClip_;
        set
        {
            if (isClip_ == value)
                return;
            isClip_ = value;
            SetVerticesDirty();
        }
    }

    /// <summary>What shows of a texture depends on its shape.</summary>
    public override void SetMaterialDirty()
    {
        base.SetMaterialDirty();
        if (isClip_)
            SetVerticesDirty();
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        if (GeometryType == GeometryClipType.Circle)
            FillCircle(m);
        else if (!isClip_)
            base.OnPopulateMesh(m);
        else if (mainTexture is { } texture)
            FillClipped(m, texture);
    }

    void FillCircle(UIMesh m)
    {
        var size = RectTransform.Rect.Size;
        var uvPerUnit = new Vector2(UvRect.Width / size.X, UvRect.Height / size.Y);
        m.AddVertex(default, UvRect.Center, color);
        // A width of 200 and a pivot of 0.5 give 100. The middle of the circle is the pivot, where
        // the mesh has its origin.
        var radius = size.X * RectTransform.Pivot.X;
        // One more vertex than segments: the last lies on the first again and closes the circle.
        // With 25 segments the last triangle is 25, 0, 26.
        for (var i = 0; i <= Segments; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Segments);
            var at = new Vector2(cos, sin) * radius;
            m.AddVertex(at, UvRect.Center + at * uvPerUnit, color);
        }
        for (var i = 0; i < Segments; i++)
            m.AddTriangle(i + 1, 0, i + 2);
    }

    void FillClipped(UIMesh m, Texture texture)
    {
        var (uv, r) = (UvRect, GetPixelAdjustedRect());
        if (r.Width != 0 && r.Height != 0 && texture.Width != 0 && texture.Height != 0)
        {
            // Shape of the rectangle divided by that of the texture. A square rectangle and a 200
            // by 100 texture give 0.5, so the middle half of the width shows, from 0.25 to 0.75.
            var share = r.Width / r.Height / ((float)texture.Width / texture.Height);
            if (share < 1)
                (uv.X, uv.Width) = ((1 - share) / 2, share);
            else if (share > 1)
                (uv.Y, uv.Height) = ((1 - 1 / share) / 2, 1 / share);
        }
        m.AddRectangle(r.Min, r.Max, uv.Min, uv.Max, color);
    }
}
