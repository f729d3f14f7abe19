/*
 * Decides whether a box may be seen by a camera or cast a shadow into its view. Build empties the
 * lists and adds, for each live camera, one space per active light with shadows, or the plain view
 * if there is none. The spaces share one plane list, and ends holds where each stops, so a path
 * that adds planes must finish with one end. Touches answers from the last Build, and says false
 * when that found no camera.
 */
namespace Orvex.ZGame;

/// <summary>Spaces between planes: what cameras see, and from where things cast shadows into it.</summary>
sealed class AnimationCullingContext
{
    const float Flat = 1e-7f;

    readonly FrustumVolume view = new();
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
        var first = 0;
        foreach (var end in ends)
        {
            var isOutside = false;
            // A box is outside once its centre is behind a plane by its reach: with normal (1, 0,
            // 0) and extents (2, 1, 1) the reach is 2, so a distance of -2 is out and -1.9 is not.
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
        view.MakeCullingCameraFrustum(camera);
        var isShadowed = false;
        foreach (var light in lights)
            if (light && light.IsActiveAndEnabled && light.Shadows != LightShadowMode.None)
            {
                AddShadows(light, camera.Transform.Position);
                isShadowed = true;
            }
        // What casts shadows into a view has the view within.
        if (!isShadowed)
            AddView();
    }

    void AddView()
    {
        planes.AddRange(view.planes);
        ends.Add(planes.Count);
    }

    void AddShadows(Light light, Vector3 eye)
    {
        var (sides, corners) = (view.planes, view.points);
        var isSun = light.Type == LightType.Directional;
        var from = isSun ? -light.Transform.Forward : light.Transform.Position;
        if (isSun)
        {
            var reach = light.Range;
            foreach (var corner in corners)
                reach = MathF.Max(reach, Vector3.Dot(from, corner - eye));
            // Ends the space toward the sun, no nearer to the eye than the light's range or the
            // furthest corner that way.
            planes.Add(new(-from, eye + from * reach));
        }
        else if (view.GetMinimumDistanceToPoint(from) is var depth && (depth >= 0 || depth < -light.Range))
        {
            // No plane of this light has been added yet, so the view goes in as a whole space of
            // its own.
            AddView();
            return;
        }
        // Where one side faces the light and the next one doesn't, rays of light along the edge between them end the space.
        for (var axis = 0; axis < 3; axis++)
            for (var edge = 0; edge < 4; edge++)
            {
                var (u, v, s, t) = ((axis + 1) % 3, (axis + 2) % 3, edge & 1, edge >> 1);
                if (IsLit(sides[2 * u + s]) == IsLit(sides[2 * v + t]))
                    continue;
                var (a, b) = (corners[s << u | t << v], corners[s << u | t << v | 1 << axis]);
                var normal = Vector3.Cross(isSun ? from : from - a, b - a);
                if (normal.SquaredLength > Flat)
                    planes.Add(new(Vector3.Dot(normal, view.middlePoint - a) < 0 ? -normal : normal, a));
            }
        // Sides that the light is behind are left out, which opens the space toward it.
        foreach (var side in sides)
            if (IsLit(side))
                planes.Add(side);
        ends.Add(planes.Count);

        bool IsLit(in Plane side) => (isSun ? Vector3.Dot(side.Normal, from) : side.DistanceTo(from)) > 0;
    }
}
