/*
 * Tells which boxes a camera may see or get a shadow from, working out the planes and corners of
 * the view itself. For each camera, Add refills view and corners before AddView or AddShadows
 * reads them. Those two append planes and then one entry to ends, and Touches looks for a space in
 * which the box is not wholly behind any plane.
 */
namespace Orvex.ZGame;

/// <summary>Spaces between planes: what cameras see, and from where things cast shadows into it.</summary>
sealed class CullingVolumes
{
    const float Inside = 0.1f, Flat = 1e-7f;

    readonly Plane[] view = new Plane[6];
    readonly Vector3[] corners = new Vector3[8];
    readonly List<Plane> planes = [];
    readonly List<int> ends = [];

    public void Build(AnimationCullingConfig config)
    {
        planes.Clear();
        ends.Clear();
        foreach (var camera in config.cullingCameras)
            if (camera)
                Add(camera, config.shadowCastingLights);
    }

    public bool Touches(in Bounds box)
    {
        // Ends of 6 and 13 mean that planes 0 to 5 bound the first space and 6 to 12 the second.
        var first = 0;
        foreach (var end in ends)
        {
            var isOutside = false;
            for (var i = first; i < end && !isOutside; i++)
                isOutside = planes[i].DistanceTo(box.Center) <= -ReachOf(box.Extents, planes[i].Normal);
            if (!isOutside)
                return true;
            first = end;
        }
        return false;
    }

    static float ReachOf(Vector3 size, Vector3 way) => MathF.Abs(way.X) * size.X + MathF.Abs(way.Y) * size.Y + MathF.Abs(way.Z) * size.Z;

    void Add(Camera camera, List<Light> lights)
    {
        var toClip = camera.Projection * camera.WorldToCamera;
        FrustumPlanes.Of(toClip, view);
        var toWorld = toClip.Inverse;
        // The three bits of i choose the low or high end of x, y and z in clip space: corner 5 is
        // (1, -1, 1). The edge search below relies on this numbering.
        for (var i = 0; i < corners.Length; i++)
            corners[i] = toWorld.MultiplyPoint(new((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1));
        var middle = toWorld.MultiplyPoint(new(0, 0, Inside));
        var isShadowed = false;
        foreach (var light in lights)
            if (light && light.IsActiveAndEnabled && light.Shadows != LightShadowMode.None)
            {
                AddShadows(light, camera.Transform.Position, middle);
                isShadowed = true;
            }
        // What casts shadows into a view has the view within.
        if (!isShadowed)
            AddView();
    }

    void AddView()
    {
        planes.AddRange(view);
        ends.Add(planes.Count);
    }

    void AddShadows(Light light, Vector3 eye, Vector3 middle)
    {
        var isSun = light.Type == LightType.Directional;
        var from = isSun ? -light.Transform.Forward : light.Transform.Position;
        if (isSun)
        {
            // With a range of 50 and a corner 80 from the eye toward the sun, the closing plane
            // stands at 80.
            var reach = light.Range;
            foreach (var corner in corners)
                reach = MathF.Max(reach, Vector3.Dot(from, corner - eye));
            planes.Add(new(-from, eye + from * reach));
        }
        else
        {
            var depth = float.MaxValue;
            foreach (var side in view)
                depth = MathF.Min(depth, side.DistanceTo(from));
            // With a range of 10, a depth of 2 is a light within the view and -12 one too far
            // behind a side, and both add the plain view; -4 goes on to the edges.
            if (depth >= 0 || depth < -light.Range)
            {
                AddView();
                return;
            }
        }
        // Where one side faces the light and the next one doesn't, rays of light along the edge between them end the space.
        for (var axis = 0; axis < 3; axis++)
            for (var edge = 0; edge < 4; edge++)
            {
                // The edge runs along axis, where sides 2u+s and 2v+t meet. Axis 0 and edge 1 give
                // sides 3 and 4 and the corners 2 and 3.
                var (u, v, s, t) = ((axis + 1) % 3, (axis + 2) % 3, edge & 1, edge >> 1);
                if (IsLit(view[2 * u + s]) == IsLit(view[2 * v + t]))
                    continue;
                var (a, b) = (corners[s << u | t << v], corners[s << u | t << v | 1 << axis]);
                var normal = Vector3.Cross(isSun ? from : from - a, b - a);
                // A ray along the edge itself spans no plane and is skipped. The sign is chosen so
                // that the middle of the view lies in front.
                if (normal.SquaredLength > Flat)
                    planes.Add(new(Vector3.Dot(normal, middle - a) < 0 ? -normal : normal, a));
            }
        foreach (var side in view)
            if (IsLit(side))
                planes.Add(side);
        ends.Add(planes.Count);

        bool IsLit(in Plane side) => (isSun ? Vector3.Dot(side.Normal, from) : side.DistanceTo(from)) > 0;
    }
}
