/*
 * Stores a rectangle as four edges, from which width, height and center are worked out.
 */
namespace Halvor.Rendering;

/// <summary>A rectangle on a plane. Its edges belong to it.</summary>
public struct ERect
{
    public float xMin, yMax, xMax, yMin;

    public ERect(float xMin, float yMin, float width, float height) => SetRect(xMin, yMin, width, height);

    /// <summary>The middle stays.</summary>
    public float width
    {
        readonly get => xMax - xMin;
        // Moves both edges: from 3 to 7 with a new width of 2 becomes 4 to 6.
        set => (xMin, xMax) = Round((xMin + xMax) / 2, value);
    }

    public float height
    {
        readonly get => yMax - yMin;
        set => (yMin, yMax) = Round((yMin + yMax) / 2, value);
    }

    public readonly Vector2 center => new((xMin + xMax) / 2, (yMin + yMax) / 2);

    /// <summary>
    /// Sizes are taken as they are; a negative width puts xMax below xMin, and then Contains finds
    /// nothing.
    /// </summary>
    public void SetRect(float xMin, float yMin, float width, float height) => (this.xMin, this.yMin, xMax, yMax) = (xMin, yMin, xMin + width, yMin + height);
    public readonly bool Contains(float x, float z) => x >= xMin && x <= xMax && z >= yMin && z <= yMax;
    /// <summary>
    /// Touching is enough: 0 to 1 overlaps 1 to 2.
    /// </summary>
    public readonly bool Overlaps(in ERect other) => xMin <= other.xMax && xMax >= other.xMin && yMin <= other.yMax && yMax >= other.yMin;

    /// <summary>Grows as far as the point.</summary>
    public void AddPoint(float x, float y) => (xMin, xMax, yMin, yMax) = (MathF.Min(xMin, x), MathF.Max(xMax, x), MathF.Min(yMin, y), MathF.Max(yMax, y));

    /// <summary>
    /// A negative size counts as 0, so both edges fall on the middle.
    /// </summary>
    static (float, float) Round(float middle, float size) => (middle - MathF.Max(size, 0) / 2, middle + MathF.Max(size, 0) / 2);
}
