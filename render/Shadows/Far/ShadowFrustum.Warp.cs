namespace Halvor.Rendering;

// The sun goes on while its shadows stay as they were drawn.
sealed partial class ShadowFrustum
{
    /// <summary>Cosine of the angle up to which old shadows can be bent.</summary>
    const float k_maxWarpAngleCos = 0.994f;
    /// <summary>Metres that a thing stands before the sun where it is looked for beside the place as well, and those from which on it counts there.</summary>
    const float SearchAway = 55, SearchFrom = 10;

    /// <summary>Where to look for what stands before the sun, for each metre that it is away.</summary>
    public Vector3 ReceiverWarp { get; private set; }

    /// <summary>How far beside the place to look for it in the heights of the largest tiles, in shares of these, and the depth from which on it counts.</summary>
    public Vector3 BlockerSearch { get; private set; }

    public void UpdateWarpVector(Vector3 light)
    {
        var along = Vector3.Dot(LightDir, light);
        if (!IsValid || along < k_maxWarpAngleCos)
            return;
        var mirrored = LightDir * (2 * along) - light;
        ReceiverWarp = mirrored * (1 - 0.9f * (mirrored - LightDir).Length) - LightDir;
        var scale = SearchAway / settings.ASMDEMTileSize;
        BlockerSearch = new(Vector3.Dot(ReceiverWarp, Light * Vector3.Right) * scale, Vector3.Dot(ReceiverWarp, Light * Vector3.Up) * scale, SearchFrom / settings.ASMTileFarPlane);
    }
}
