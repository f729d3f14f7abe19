namespace Halvor.Rendering;

/// <summary>Tells shaders of the main light and of the others that the engine knows.</summary>
public sealed class ZForwardLights
{
    static readonly int mainPosition = Shader.PropertyId("_MainLightPosition"), mainColor = Shader.PropertyId("_MainLightColor"),
        mainProbes = Shader.PropertyId("_MainLightOcclusionProbes"), count = Shader.PropertyId("_AdditionalLightsCount"), positions = Shader.PropertyId("_AdditionalLightsPosition"),
        colors = Shader.PropertyId("_AdditionalLightsColor"), attenuations = Shader.PropertyId("_AdditionalLightsAttenuation"), directions = Shader.PropertyId("_AdditionalLightsSpotDir"),
        probes = Shader.PropertyId("_AdditionalLightsOcclusionProbes");

    readonly Vector4[] m_AdditionalLightPositions = new Vector4[ZRenderPipeline.maxVisibleAdditionalLights], m_AdditionalLightColors = new Vector4[ZRenderPipeline.maxVisibleAdditionalLights],
        m_AdditionalLightAttenuations = new Vector4[ZRenderPipeline.maxVisibleAdditionalLights], m_AdditionalLightSpotDirections = new Vector4[ZRenderPipeline.maxVisibleAdditionalLights],
        m_AdditionalLightOcclusionProbeChannels = new Vector4[ZRenderPipeline.maxVisibleAdditionalLights];

    /// <summary>The one that was used last.</summary>
    public static ZForwardLights? Instance { get; private set; }

    public void Setup(CommandList cmd, ref ZRenderingData data)
    {
        Instance = this;
        SetupMainLightConstants(cmd, ref data.lightData);
        SetupAdditionalLightConstants(cmd, ref data.lightData);
        // No light is baked, so none is mixed.
        cmd.SetKeyword(ZShaderKeywordStrings.LightmapShadowMixing, false);
        cmd.SetKeyword(ZShaderKeywordStrings.ShadowsShadowMask, false);
        cmd.SetKeyword(ZShaderKeywordStrings.MixedLightingSubtractive, false);
    }

    static void SetupMainLightConstants(CommandList cmd, ref ZLightData lights)
    {
        ZRenderPipeline.InitializeLightConstants_Common(lights.visibleLights, lights.mainLightIndex, out var position, out var color, out _, out _, out var channel);
        cmd.SetGlobalVector(mainPosition, position);
        cmd.SetGlobalVector(mainColor, color);
        cmd.SetGlobalVector(mainProbes, channel);
    }

    void SetupAdditionalLightConstants(CommandList cmd, ref ZLightData lights)
    {
        // Also without any lamp in view: all that is seen would need other programs whenever the last one leaves it.
        cmd.SetKeyword(ZShaderKeywordStrings.AdditionalLightsPixel, true);
        if (lights.additionalLightsCount == 0)
        {
            cmd.SetGlobalVector(count, default);
            return;
        }
        var slot = 0;
        for (var i = 0; i < lights.visibleLights.Count && slot < m_AdditionalLightPositions.Length; i++)
        {
            if (i == lights.mainLightIndex || lights.visibleLights[i].Light is { } lamp && !MultiLightManager.Instance.Shines(lamp))
                continue;
            ZRenderPipeline.InitializeLightConstants_Common(lights.visibleLights, i, out m_AdditionalLightPositions[slot], out m_AdditionalLightColors[slot],
                out m_AdditionalLightAttenuations[slot], out m_AdditionalLightSpotDirections[slot], out m_AdditionalLightOcclusionProbeChannels[slot]);
            slot++;
        }
        cmd.SetGlobalVectors(positions, m_AdditionalLightPositions);
        cmd.SetGlobalVectors(colors, m_AdditionalLightColors);
        cmd.SetGlobalVectors(attenuations, m_AdditionalLightAttenuations);
        cmd.SetGlobalVectors(directions, m_AdditionalLightSpotDirections);
        cmd.SetGlobalVectors(probes, m_AdditionalLightOcclusionProbeChannels);
        cmd.SetGlobalVector(count, new Vector4(Math.Min(slot, lights.maxPerObjectAdditionalLightsCount), 0));
    }
}
