namespace VeltEngine.UI;

/// <summary>A fan round a corner, the middle of an edge or the centre, that walks along the border and stops at the fill angle.</summary>
internal static class RadialFill
{
    public static void Fill(UIMesh m, Vector4 area, Vector4 uv, Color32 color, FillMethod method, int origin, float amount, bool clockwise)
    {
        if (amount <= 0)
            return;
        // Corners and half circles count clockwise from the lower left and the bottom, full circles the other way.
        var quarter = MathF.PI / 2;
        var (pivot, start, span) = method switch
        {
            FillMethod.Radial90 => (Corner(origin), quarter * (1 - origin), quarter),
            FillMethod.Radial180 => (Edge(origin), quarter * (2 - origin), quarter * 2),
            _ => (new Vector2(0.5f, 0.5f), quarter * (3 + origin), quarter * 4),
        };
        var angle = span * amount;
        var from = clockwise ? start : start - (method == FillMethod.Radial360 ? 0 : span);
        var step = clockwise ? -1f : 1f;

        var first = m.Count;
        Add(m, area, uv, color, pivot);
        var at = 0f;
        Add(m, area, uv, color, OnBorder(pivot, from));
        while (at < angle)
        {
            at = Math.Min(NextCorner(pivot, from, at, step), angle);
            Add(m, area, uv, color, OnBorder(pivot, from + at * step));
            m.AddTriangle(first, m.Count - 2, m.Count - 1);
        }
    }

    static Vector2 Corner(int i) => i switch { 0 => new(0, 0), 1 => new(0, 1), 2 => new(1, 1), _ => new(1, 0) };
    static Vector2 Edge(int i) => i switch { 0 => new(0.5f, 0), 1 => new(0, 0.5f), 2 => new(0.5f, 1), _ => new(1, 0.5f) };

    /// <summary>Where a ray from the pivot leaves the unit square.</summary>
    static Vector2 OnBorder(Vector2 pivot, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var x = cos > 1e-5f ? (1 - pivot.X) / cos : cos < -1e-5f ? -pivot.X / cos : float.PositiveInfinity;
        var y = sin > 1e-5f ? (1 - pivot.Y) / sin : sin < -1e-5f ? -pivot.Y / sin : float.PositiveInfinity;
        var t = Math.Min(x, y);
        return new Vector2(Mathf.Clamp01(pivot.X + cos * t), Mathf.Clamp01(pivot.Y + sin * t));
    }

    /// <summary>How far the fan has turned when it meets the next corner of the square.</summary>
    static float NextCorner(Vector2 pivot, float from, float at, float step)
    {
        var next = float.PositiveInfinity;
        for (var i = 0; i < 4; i++)
        {
            var to = Corner(i) - pivot;
            if (to.SquaredLength < 1e-6f)
                continue;
            var turned = Mathf.Repeat((MathF.Atan2(to.Y, to.X) - from) * step, MathF.Tau);
            if (turned > at + 1e-4f)
                next = Math.Min(next, turned);
        }
        return next;
    }

    static void Add(UIMesh m, Vector4 area, Vector4 uv, Color32 color, Vector2 p) => m.AddVertex(new UIVertex
    {
        Position = new Vector3(Mathf.Lerp(area.X, area.Z, p.X), Mathf.Lerp(area.Y, area.W, p.Y)), Normal = Vector3.Back, Tangent = new Vector4(1, 0, 0, -1),
        Color = color, Uv0 = new Vector4(Mathf.Lerp(uv.X, uv.Z, p.X), Mathf.Lerp(uv.Y, uv.W, p.Y)),
    });
}
