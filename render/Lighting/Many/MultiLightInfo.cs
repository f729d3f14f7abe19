namespace Halvor.Rendering;

/// <summary>What is known of a lamp, with the numbers that shaders take. The lamp itself is looked at only when it is told to have changed.</summary>
struct MultiLightInfo(MultiLight owner)
{
    public readonly MultiLight Owner = owner;
    public MultiLightLayer lightLayer;
    public bool isGridLow, isCastShadow, IsFar;
    public Vector3 pos;
    public float range, intensity, maxDistance;
    /// <summary>Linear colour and range; place and kind; distance and cone; where it shines to; the cone's angle and how far it is seen.</summary>
    public Vector4 v4Colors, v4Direction, v4Attenuation, v4SpotDir, v4SpotAngleData;
    /// <summary>Cells of the <see cref="LightAreaTex"/> that it may reach.</summary>
    public int xMin, xMax, zMin, zMax;
    /// <summary>The corner of the area for which they were found.</summary>
    Vector3 scenePos;

    public readonly bool inArea => xMin < xMax && zMin < zMax;

    public void Refresh()
    {
        var light = Owner.Light!;
        (lightLayer, isGridLow, isCastShadow, IsFar, maxDistance) = (Owner.Layer, Owner.IsGridLow, Owner.IsCastShadow, Owner.IsFar, Owner.MaxDistance);
        (pos, range, intensity) = (light.Transform.Position, light.Range, light.Intensity);
        var color = light.Color.Linear * intensity;
        v4Colors = new(color.R, color.G, color.B, range);
        v4Direction = new(pos.X, pos.Y, pos.Z, (int)light.Type);
        ZRenderPipeline.GetLightAttenuationAndSpotDirection(light.Type, range, light.Transform.LocalToWorld, light.SpotAngle, light.InnerSpotAngle, out v4Attenuation, out v4SpotDir);
        if (light.Type == VeltEngine.LightType.Point)
            (v4Attenuation.Z, v4Attenuation.W) = (Owner.FalloffExponent, Owner.SpecularScale);
        v4SpotDir.W = Owner.IsReflected ? 1 : 0;
        var (sine, cosine) = MathF.SinCos(light.SpotAngle * Mathf.Deg2Rad * 0.5f);
        v4SpotAngleData = light.Type == VeltEngine.LightType.Spot ? new(cosine, sine, 0, maxDistance) : new(0, 0, 0, maxDistance);
        scenePos = new(float.NaN, 0);
    }

    /// <summary>Finds its cells anew when the area has moved, or the lamp.</summary>
    /// <returns>Whether they are others.</returns>
    public bool RefreshPos(Vector3 corner, float cell)
    {
        if ((scenePos - corner).SquaredLength < 1e-10f)
            return false;
        scenePos = corner;
        var before = (xMin, xMax, zMin, zMax);
        (xMin, xMax) = Between(pos.X - corner.X, cell);
        (zMin, zMax) = Between(pos.Z - corner.Z, cell);
        return before != (xMin, xMax, zMin, zMax);
    }

    readonly (int Min, int Max) Between(float at, float cell) =>
        (Math.Max((int)MathF.Floor((at - range) / cell), 0), Math.Min((int)MathF.Ceiling((at + range) / cell), LightAreaTex.Side));
}
