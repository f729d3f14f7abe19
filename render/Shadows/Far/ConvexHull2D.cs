namespace Halvor.Rendering;

/// <summary>What the camera may see, as the sun sees it: an outline that runs to the left.</summary>
sealed class ConvexHull2D
{
    const int MAX_VERTICES = 5;
    const float EPS_SQ = 1e-10f;

    readonly Vector2[] vertices_ = new Vector2[MAX_VERTICES];
    int size_;

    public ReadOnlySpan<Vector2> Vertices => vertices_.AsSpan(0, size_);

    public void Reset() => size_ = 0;

    /// <summary>Round the camera and the far side of its view, at a distance.</summary>
    public void FindFrustumConvexHull(Camera camera, float distance, in Matrix4x4 toLight)
    {
        var (place, up) = (camera.Transform, MathF.Tan(camera.FieldOfView * 0.5f * Mathf.Deg2Rad) * distance);
        var (ahead, above, beside) = (place.Position + place.Forward * distance, place.Up * up, place.Right * (up * camera.Aspect));
        Find([Seen(place.Position, toLight), Seen(ahead - above - beside, toLight), Seen(ahead - above + beside, toLight), Seen(ahead + above + beside, toLight), Seen(ahead + above - beside, toLight)]);

        static Vector2 Seen(Vector3 at, in Matrix4x4 toLight) => toLight.MultiplyPoint3x4(at) is var own ? new(own.X, own.Y) : default;
    }

    /// <summary>Goes from the leftmost point to the next one round all, until it is back there.</summary>
    internal void Find(ReadOnlySpan<Vector2> points)
    {
        size_ = 0;
        var first = 0;
        for (var i = 1; i < points.Length; i++)
            if (points[i].X < points[first].X || points[i].X == points[first].X && points[i].Y < points[first].Y)
                first = i;
        var (at, way) = (first, new Vector2(0, -1));
        do
        {
            var (next, most, turned) = (-1, -2f, way);
            for (var i = 1; i < points.Length; i++)
            {
                var candidate = (at + i) % points.Length;
                var step = points[candidate] - points[at];
                if (step.SquaredLength > EPS_SQ && Vector2.Dot(way, step.Normalized) is var along && along > most)
                    (next, most, turned) = (candidate, along, step.Normalized);
            }
            if (next < 0 || size_ == points.Length)
            {
                size_ = 0;
                ZDebug.LogError("Size should not <= 0");
                return;
            }
            vertices_[size_++] = points[next];
            (at, way) = (next, turned);
        }
        while ((points[at] - points[first]).SquaredLength > EPS_SQ);
    }

    /// <summary>Nothing is between them: no side of the square, and none of the outline.</summary>
    public bool Intersects(in ShadowSquare square)
    {
        var hull = Vertices;
        if (hull.IsEmpty)
            return false;
        Vector2 low = hull[0], high = hull[0];
        foreach (var vertex in hull)
            (low, high) = (new(MathF.Min(low.X, vertex.X), MathF.Min(low.Y, vertex.Y)), new(MathF.Max(high.X, vertex.X), MathF.Max(high.Y, vertex.Y)));
        if (low.X >= square.X + square.Side || high.X <= square.X || low.Y >= square.Y + square.Side || high.Y <= square.Y)
            return false;
        for (var i = 0; i < hull.Length; i++)
        {
            var (from, way) = (hull[i], hull[(i + 1) % hull.Length] - hull[i]);
            // The corner that lies farthest to the left of this side.
            var corner = new Vector2(way.Y < 0 ? square.X + square.Side : square.X, way.X > 0 ? square.Y + square.Side : square.Y) - from;
            if (way.X * corner.Y - way.Y * corner.X <= 0)
                return false;
        }
        return true;
    }
}
