using VeltEngine.UI;

namespace VeltEngine;

/// <summary>One draw of a filtered list: a part of a renderer with one pass, or a whole canvas.</summary>
/// <param name="Key">Order by the sorting settings; equal ones keep the order in which they were found.</param>
readonly record struct DrawItem(ulong Key, int Number, Renderer? Renderer, Canvas? Canvas, Material? Material, int Part, int Pass) : IComparable<DrawItem>
{
    public int CompareTo(DrawItem other) => Key != other.Key ? Key.CompareTo(other.Key) : Number.CompareTo(other.Number);

    public void Draw()
    {
        if (Canvas is { } canvas)
        {
            canvas.Batches.Draw(canvas.Root.Transform.LocalToWorld);
            return;
        }
        Drawing.DrawRenderer(Renderer!, Material!, Part, Pass);
    }
}
