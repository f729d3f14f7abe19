namespace Orvex.ZUi;

/// <summary>How a part of a view stands in a moment.</summary>
public sealed class ZProviderRectData
{
    public float Alpha;
    public Vector2 AnchoredPosition, OffsetMax, OffsetMin;
    public Vector3 Position, LocalPosition, AnchoredPosition3D, LocalScale;
    public Quaternion Rotation, LocalRotation;

    /// <param name="alpha">Null when the part has none of its own.</param>
    public void Capture(RectTransform rect, float? alpha)
    {
        Alpha = alpha ?? Alpha;
        (AnchoredPosition, LocalPosition, Position) = (rect.AnchoredPosition, rect.LocalPosition, rect.Position);
        AnchoredPosition3D = new(rect.AnchoredPosition.X, rect.AnchoredPosition.Y, rect.LocalPosition.Z);
        (LocalScale, Rotation, LocalRotation) = (rect.LocalScale, rect.Rotation, rect.LocalRotation);
        (OffsetMin, OffsetMax) = (rect.OffsetMin, rect.OffsetMax);
    }
}
