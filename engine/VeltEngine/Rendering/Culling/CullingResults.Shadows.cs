namespace VeltEngine;

public sealed partial class CullingResults
{
    /// <summary>A box round everything that casts the light's shadows near the camera; false when nothing does.</summary>
    public bool GetShadowCasterBounds(int light, out Bounds b)
    {
        b = default;
        return CastsShadows(light) && ShadowCasters.BoundsOf(this, light, new Bounds(view.Camera.Transform.Position, Vector3.One * (view.ShadowDistance * 2)), out b);
    }

    /// <summary>
    /// Matrices for one split of a sun's shadow. The ratios are shares of the shadow distance at which all but the last split end. The
    /// map covers a sphere round its part of the view, so it keeps its size while the camera turns, and moves by whole texels.
    /// </summary>
    /// <returns>False when nothing casts a shadow into the split.</returns>
    public bool DirectionalShadow(int light, int split, int splitCount, Vector3 ratios, int resolution, float nearOffset, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s)
    {
        var from = split == 0 ? 0 : ratios[split - 1];
        var to = split < splitCount - 1 ? ratios[split] : 1;
        var sphere = SphereOf(from * this.view.ShadowDistance, MathF.Max(to, from) * this.view.ShadowDistance);
        var radius = MathF.Max(sphere.W, 0.01f);
        var turn = VisibleLights[light].LocalToWorld.Rotation;
        var toLight = Quaternion.Inverse(turn);
        var texel = radius * 2 / resolution;
        var center = toLight * (Vector3)sphere;
        center = turn * new Vector3(MathF.Floor(center.X / texel) * texel, MathF.Floor(center.Y / texel) * texel, center.Z);
        // What stands nearer to the sun is flattened onto the near plane, so the range needs to hold the split only.
        var depth = radius * 2 + nearOffset;
        LookAlong(center - turn * Vector3.Forward * (radius + nearOffset), turn, out view);
        proj = Matrix4x4.Ortho(-radius, radius, -radius, radius, 0, depth);
        s = SplitOf(proj * view, sphere);
        return CastsShadows(light) && ShadowCasters.Any(this, light, s);
    }

    public bool SpotShadow(int light, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s)
    {
        var lamp = VisibleLights[light];
        LookAlong(lamp.Position, lamp.LocalToWorld.Rotation, out view);
        proj = Matrix4x4.Perspective(lamp.SpotAngle, 1, NearPlaneOf(lamp), lamp.Range);
        s = SplitOf(proj * view, new Vector4(lamp.Position.X, lamp.Position.Y, lamp.Position.Z, lamp.Range));
        return CastsShadows(light) && ShadowCasters.Any(this, light, s);
    }

    /// <param name="fovBias">Degrees beyond the right angle, for filters that look across the edge of a face.</param>
    public bool PointShadow(int light, CubeFace face, float fovBias, out Matrix4x4 view, out Matrix4x4 proj, out ShadowSplitData s)
    {
        var lamp = VisibleLights[light];
        var (forward, up) = face switch
        {
            CubeFace.PositiveX => (Vector3.Right, Vector3.Up),
            CubeFace.NegativeX => (Vector3.Left, Vector3.Up),
            CubeFace.PositiveY => (Vector3.Up, Vector3.Back),
            CubeFace.NegativeY => (Vector3.Down, Vector3.Forward),
            CubeFace.PositiveZ => (Vector3.Forward, Vector3.Up),
            _ => (Vector3.Back, Vector3.Up),
        };
        LookAlong(lamp.Position, Quaternion.LookRotation(forward, up), out view);
        proj = Matrix4x4.Perspective(90 + fovBias, 1, NearPlaneOf(lamp), lamp.Range);
        s = SplitOf(proj * view, new Vector4(lamp.Position.X, lamp.Position.Y, lamp.Position.Z, lamp.Range));
        return CastsShadows(light) && ShadowCasters.Any(this, light, s);
    }

    internal bool CastsShadows(int light) =>
        (uint)light < (uint)VisibleLights.Count && VisibleLights[light].Light is { Shadows: not LightShadowMode.None } && (view.Options & CullingOptions.ShadowCasters) != 0;

    /// <summary>How far shadows reach, as the pipeline asked for it.</summary>
    public float ShadowDistance => view.ShadowDistance;

    internal int CullingMask => view.CullingMask;
    internal Camera Camera => view.Camera;

    static float NearPlaneOf(in VisibleLight lamp) => Math.Clamp(lamp.Light?.ShadowNearPlane ?? 0, 0.01f, lamp.Range * 0.5f);

    static void LookAlong(Vector3 from, Quaternion turn, out Matrix4x4 view) =>
        view = Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(from, turn, Vector3.One).Inverse;

    /// <summary>Only the four sides count: what stands between them and the light casts a shadow wherever it is.</summary>
    static ShadowSplitData SplitOf(in Matrix4x4 viewProjection, Vector4 sphere)
    {
        var split = new ShadowSplitData { PlaneCount = 4, CullingSphere = sphere, CascadeBlend = 1 };
        FrustumPlanes.Of(viewProjection, planes);
        for (var i = 0; i < split.PlaneCount; i++)
            split.SetPlane(i, planes[i]);
        return split;
    }
    static readonly Plane[] planes = new Plane[6];

    /// <summary>The smallest sphere on the view's axis that holds its part between two distances.</summary>
    Vector4 SphereOf(float from, float to)
    {
        var camera = view.Camera;
        from = MathF.Max(from, camera.Near);
        to = MathF.Max(to, from);
        var (along, radius) = ((from + to) * 0.5f, 0f);
        if (camera.Orthographic)
        {
            var half = (to - from) * 0.5f;
            radius = MathF.Sqrt(half * half + camera.OrthoSize * camera.OrthoSize * (1 + camera.Aspect * camera.Aspect));
        }
        else
        {
            var p = camera.UnjitteredProjection;
            var slope = 1 / (p.M00 * p.M00) + 1 / (p.M11 * p.M11);
            along = MathF.Min((from + to) * 0.5f * (1 + slope), to);
            radius = MathF.Sqrt((to - along) * (to - along) + to * to * slope);
        }
        var center = camera.Transform.Position + camera.Transform.Forward * along;
        return new Vector4(center.X, center.Y, center.Z, radius);
    }
}
