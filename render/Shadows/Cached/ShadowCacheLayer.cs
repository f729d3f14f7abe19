namespace Halvor.Rendering;

/// <summary>One square of the kept shadows: where it was drawn, and how far its drawing has come.</summary>
/// <param name="threshold">Metres that the player may go, as the sun sees it, before the square follows.</param>
sealed class ShadowCacheLayer(float size, float threshold)
{
    readonly Plane[] planes = new Plane[6];
    readonly KeptDraws kept = new();
    Vector2 m_lastProCenter = new(-10000, 10000);
    Vector3 m_targetCenter;

    public float Radius { get; } = size / 2;
    public Vector3 Center => m_targetCenter;
    /// <summary>Where the present drawing has its middle.</summary>
    public Vector3 DrawCenter { get; private set; }
    /// <summary>It has to be drawn anew.</summary>
    public bool needUpdate { get; set; }
    /// <summary>The step of the drawing, from 1 on; 0 while nothing is drawn.</summary>
    public uint updateRendingerLayer { get; set; }

    public void SetCenterPos(Vector3 pos, Vector3 lightRight, Vector3 lightUp, bool forceUpdate)
    {
        var seen = new Vector2(Vector3.Dot(lightRight, pos), Vector3.Dot(lightUp, pos));
        if (!forceUpdate && MathF.Abs(m_lastProCenter.X - seen.X) <= threshold && MathF.Abs(m_lastProCenter.Y - seen.Y) <= threshold)
            return;
        (m_lastProCenter, m_targetCenter, needUpdate) = (seen, pos, true);
    }

    /// <summary>Begins a drawing, if one is due.</summary>
    public bool PrepareUpdate()
    {
        if (!needUpdate)
            return false;
        (updateRendingerLayer, DrawCenter, needUpdate) = (1, m_targetCenter, false);
        return true;
    }

    /// <summary>Draws what throws shadows into the square, or the part of it that is due in this step.</summary>
    /// <param name="steps">0 where all is drawn at once.</param>
    /// <returns>Whether the square is complete.</returns>
    public bool DrawShadow(CommandList cmd, in ZRenderingData renderingData, in Matrix4x4 viewProjection, uint steps)
    {
        // What stands between the square and the sun casts its shadow, however far it is.
        FrustumPlanes.Of(viewProjection, planes);
        var split = new ShadowSplitData { PlaneCount = 4, CascadeBlend = 1, CullingSphere = new(DrawCenter.X, DrawCenter.Y, DrawCenter.Z, Radius) };
        for (var i = 0; i < split.PlaneCount; i++)
            split.SetPlane(i, planes[i]);
        if (steps != 0)
            kept.Forget();
        cmd.DrawShadows(new(renderingData.cullResults, renderingData.lightData.mainLightIndex, CullingProjection.Orthographic)
        {
            Split = split, TestRenderingLayers = steps != 0, Kept = steps == 0 ? kept : null,
        });
        return NextStep(steps);
    }

    internal bool NextStep(uint steps)
    {
        updateRendingerLayer = steps < updateRendingerLayer + 1 ? 0 : updateRendingerLayer + 1;
        return updateRendingerLayer == 0;
    }
}
