/*
 * Line drawn through indexed points, with width and colour given at both ends.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class LineRenderer : Renderer
{
    /// <summary>
    /// Plain property with no range check, so a negative count is stored as given.
    /// </summary>
    public int PositionCount { get; set; }
    public float StartWidth { get; set; }
    public float EndWidth { get; set; }
    public Color StartColor { get; set; }
    public Color EndColor { get; set; }
    public bool WorldSpace { get; set; }
    public Vector3 GetPosition(int i) => throw null!;
    public void SetPosition(int i, Vector3 p) => throw null!;
    public void SetPositions(ReadOnlySpan<Vector3> p) => throw null!;
}
