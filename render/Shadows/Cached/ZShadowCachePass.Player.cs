namespace Halvor.Rendering;

// The player's own shadow, finer than all others.
public sealed partial class ZShadowCachePass
{
    /// <summary>Metres to each side that its map holds.</summary>
    const float PlayerReach = 3;

    static readonly ShaderTag m_ShadowCasterShaderTag = new("CustomShadowCaster");

    Matrix4x4 playerView, playerProjection;

    /// <summary>The player's shadow is there in this frame.</summary>
    public bool isPlayerShadowSetupSuccess { get; private set; }

    /// <summary>Round the player, turned like the sun.</summary>
    public Bounds playerBoundInLightingSpace { get; private set; }

    /// <summary>The layer whose characters have their shadows here, as a mask.</summary>
    internal int PlayerLayer => isPlayerShadowSetupSuccess ? 1 << playerObject!.Value.Layer!.Value : 0;

    public static bool SupportPlayerShadow
    {
        get => Instance?.m_ShadowSetting.renderPlayerShadow ?? false;
        set
        {
            if (Instance is { } pass && pass.m_ShadowSetting.renderPlayerShadow != value)
                (pass.m_ShadowSetting.renderPlayerShadow, pass.isSettingsDirty) = (value, true);
        }
    }

    void SetupPlayer(Light light)
    {
        isPlayerShadowSetupSuccess = m_ShadowSetting.renderPlayerShadow && playerObject is { Layer: not null };
        if (!isPlayerShadowSetupSuccess)
            return;
        var place = playerObject!.Value.Place;
        var half = ZShadowUtils.LookAtCharacters(light.Transform.EulerAngles, Vector3.One * PlayerReach, out _, out playerView, out playerProjection);
        playerBoundInLightingSpace = new(place, Vector3.One * half);
        // The shadow goes with the player, also in frames that don't draw it anew.
        cachedShadowTrans[PlayerPlace] = ZShadowUtils.GetShadowTransform(playerProjection, playerView) * Matrix4x4.Translate(place * -1);
        cachedCenterPos[PlayerPlace] = new(place.X, place.Y, place.Z, 1);
    }

    void RenderPlayerShadow(CommandList cmd, ref ZRenderingData renderingData)
    {
        if (!isPlayerShadowSetupSuccess)
            return;
        cmd.SetRenderTarget(new RenderTargetId(m_CacheTarget.GetShadowmapRT(), 0, m_ShadowSetting.numOfCascade));
        cmd.Clear(ClearFlag.Depth, default);
        cmd.SetViewProjection(playerView, playerProjection);
        cmd.SetGlobalVector(ShadowCharacterPass.center, playerObject!.Value.Place);
        var drawing = CreateDrawingSettings(m_ShadowCasterShaderTag, ref renderingData, SortFlags.RenderQueue);
        cmd.DrawRenderers(renderingData.cullResults, drawing, new FilteringSettings { Queue = RenderQueueRange.Opaque, LayerMask = PlayerLayer });
    }
}
