/*
 * Draws a polygon whose corners lie on evenly spaced axes round the origin, each as far out as its
 * value. SetValues and SetValue only store numbers. OnPopulateMesh later turns them into corner
 * positions in points, then hands over to Fill for a solid shape or to DrawBand for an outline.
 * Both read points, so it has to be filled before they run.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Shows how large several values are, each on an axis of its own round a middle.</summary>
public sealed class ZRadarchart : Graphic, IWidget
{
    public const string DEFAULT_NAME = "ZRadarchart";
    public const string SHORT_NAME = "Radar";

    const float DEFAULT_RADIUS = 100, MAX_VALUE = 1, MIN_VALUE = 0.1f;

    public enum Align { Y_FORWARD, X_FORWARD }

    public enum DrawMode { FILL, WIRE }

    [SerializeField] Color radarColor_ = Color.White;
    [SerializeField] float gradualScale_ = 0.8f, scale_ = 1, lineSize_ = 10, alphaLerpStartFactor_ = 0.8f, alphaLerpEndFactor_ = 1;

    /// <summary>The first axis goes up, or to the left.</summary>
    [SerializeField] Align align_;
    [SerializeField] DrawMode drawMode_;

    float[] values_ = [];
    /// <summary>
    /// Corner positions of the latest mesh, made anew only when the number of values changes.
    /// </summary>
    Vector2[] points = [];

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public int PolygonCount => values_.Length;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() { }

    /// <summary>They show when the graphic is drawn anew. The array is the graphic's from now on.</summary>
    public void SetValues(float[] values)
    {
        // An empty array is refused and the values set before stay.
        if (values.Length == 0)
        {
            ZDebug.LogError("can't empty");
            return;
        }
        // The ref writes into the caller's own array. A 0 becomes 0.1, which at scale 1 puts the
        // corner 10 units from the middle.
        foreach (ref var value in values.AsSpan())
            value = Math.Clamp(value, MIN_VALUE, MAX_VALUE);
        values_ = values;
    }

    public void SetValue(int index, float value)
    {
        // As unsigned numbers, negative indexes become huge, so one comparison covers both ends.
        if ((uint)index < (uint)values_.Length)
            values_[index] = Mathf.Clamp01(value);
        else
            ZDebug.LogError("out of range");
    }

    public float GetValue(int index) => values_[index];

    protected override void OnPopulateMesh(UIMesh m)
    {
        var count = values_.Length;
        if (points.Length != count)
            points = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            // Corners run clockwise. With four values and Y_FORWARD the first angle gives (0, 1),
            // up, and the second (1, 0), right.
            var (sin, cos) = MathF.SinCos(MathF.Tau / count * i + (align_ == Align.Y_FORWARD ? MathF.PI / 2 : 0));
            points[i] = new Vector2(-cos, sin) * (DEFAULT_RADIUS * scale_ * values_[i]);
        }
        Color32 inner = radarColor_ with { A = alphaLerpStartFactor_ };
        Color32 outer = new Color(radarColor_.R * gradualScale_, radarColor_.G * gradualScale_, radarColor_.B * gradualScale_, alphaLerpEndFactor_);
        if (drawMode_ == DrawMode.FILL)
            Fill(m, inner, outer);
        else
            DrawBand(m, inner, outer);
    }

    void Fill(UIMesh m, Color32 inner, Color32 outer)
    {
        m.AddVertex(default, default, inner);
        foreach (var point in points)
            m.AddVertex(point, default, outer);
        // Vertex 0 is the middle and the corners start at 1. With five corners the last triangle
        // is 0, 5, 1, as 5 % 5 + 1 is 1.
        for (var i = 1; i <= points.Length; i++)
            m.AddTriangle(0, i, i % points.Length + 1);
    }

    /// <summary>Outside of the polygon, brightest along its middle.</summary>
    void DrawBand(UIMesh m, Color32 inner, Color32 outer)
    {
        var count = points.Length;
        // Three rings of count vertices each, so corner i of ring r has index r * count + i, which
        // the triangles below rely on.
        foreach (var (width, color) in (ReadOnlySpan<(float, Color32)>)[(0, outer), (lineSize_ / 2, inner), (lineSize_, outer)])
            for (var i = 0; i < count; i++)
                m.AddVertex(Corner(i, width), default, color);
        for (var ring = 0; ring < 2 * count; ring += count)
            for (var i = 0; i < count; i++)
            {
                var (a, b) = (ring + i, ring + (i + 1) % count);
                m.AddTriangle(a, b + count, b);
                m.AddTriangle(a, a + count, b + count);
            }
    }

    /// <summary>Where both sides that meet there have moved outwards.</summary>
    Vector2 Corner(int i, float width)
    {
        var count = points.Length;
        if (width == 0)
            return points[i];
        // Takes the directions of both sides as unit vectors. Clockwise corners make the divisor
        // negative, which turns the shift outwards: the top corner (0, 100) of a square standing
        // on its tip moves to about (0, 114) for a width of 10.
        Vector2 before = (points[i] - points[(i + count - 1) % count]).Normalized, after = (points[(i + 1) % count] - points[i]).Normalized;
        return points[i] + (after - before) * (width / (before.X * after.Y - before.Y * after.X));
    }
}
