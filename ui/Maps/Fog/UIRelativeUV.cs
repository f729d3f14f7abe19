/*
 * Works out where one rectangle lies within another on the screen and hands that to a material as
 * a vector. SetMatBound starts it: GetRelativeBound compares the two screen boxes that
 * GetUIScreenRect measures through cam.
 */
namespace Orvex.ZUi;

/// <summary>Tells a material which part of one rectangle another covers on the screen.</summary>
public sealed class UIRelativeUV : VeltBehaviour
{
    static readonly int GreyScaleBoundId = Shader.PropertyId("_GreyScaleBound");

    [SerializeField] RectTransform? rect, relativeRect;
    [SerializeField] Material? mat;
    [SerializeField] ZRawImage? rawImage;
    [SerializeField] Camera? cam;

    readonly Vector3[] corners = new Vector3[4];

    public void SetMatBound(bool recalculateMasking)
    {
        cam ??= rect?.GetComponentInParent<Canvas>()?.WorldCamera;
        // If either rectangle is missing, the bound is the whole.
        var bound = rect is { } whole && relativeRect is { } part ? GetRelativeBound(whole, part) : new Vector4(0, 0, 1, 1);
        mat?.SetVector(GreyScaleBoundId, bound);
        if (recalculateMasking)
            rawImage?.SetMaterialDirty();
    }

    /// <summary>Left, bottom, width and height as shares of the first rectangle.</summary>
    public Vector4 GetRelativeBound(RectTransform rectTransform, RectTransform relativeRectTransform)
    {
        var (whole, part) = (GetUIScreenRect(rectTransform), GetUIScreenRect(relativeRectTransform));
        // A whole of 1000 by 500 at 0, 0 and a part of 500 by 250 at 250, 100 give 0.25, 0.2, 0.5,
        // 0.5. The whole must have a width and a height, as they are divisors.
        return new((part.X - whole.X) / whole.Width, (part.Y - whole.Y) / whole.Height, part.Width / whole.Width, part.Height / whole.Height);
    }

    public Rect GetUIScreenRect(RectTransform rectTransform)
    {
        rectTransform.GetWorldCorners(corners);
        // Starts inside out, so that the first corner replaces both; the extremes of all corners
        // also box in a turned rectangle.
        Vector2 low = new(float.MaxValue, float.MaxValue), high = -low;
        foreach (var corner in corners)
        {
            var at = RectUtility.WorldToScreen(cam, corner);
            (low, high) = (new(Math.Min(low.X, at.X), Math.Min(low.Y, at.Y)), new(Math.Max(high.X, at.X), Math.Max(high.Y, at.Y)));
        }
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
