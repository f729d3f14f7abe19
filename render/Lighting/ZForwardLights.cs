/*
 * Sends the frame's lights to shaders as global values. Setup writes the main light first, then
 * packs the other visible lights without gaps into arrays that are kept from frame to frame, and
 * last sets the keywords for mixed light to off. The count sent with the arrays tells how many
 * entries are meant, so it has to be written whenever they are, and also when there are no lights.
 */
namespace Halvor.Rendering;

/// <summary>Tells shaders of the main light and of the others that the engine knows.</summary>
public sealed class ZForwardLights
{
    /// <summary>
    /// Five arrays in step: one slot is the same light in each. They are allocated once at full
    /// length and overwritten from the front.
    /// </summary>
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
        // Attenuation and spot direction are thrown away, since only position, colour and probe
        // channel are sent for the main light.
        ZRenderPipeline.InitializeLightConstants_Common(lights.visibleLights, lights.mainLightIndex, out var position, out var color, out _, out _, out var channel);
        cmd.SetGlobalVector(LightConstantBuffer._MainLightPosition, position);
        cmd.SetGlobalVector(LightConstantBuffer._MainLightColor, color);
        cmd.SetGlobalVector(LightConstantBuffer._MainLightOcclusionProbesChannel, channel);
    }

    void SetupAdditionalLightConstants(CommandList cmd, ref ZLightData lights)
    {
        // Also without any lamp in view: all that is seen would need other programs whenever the last one leaves it.
        cmd.SetKeyword(ZShaderKeywordStrings.AdditionalLightsPixel, true);
        if (lights.additionalLightsCount == 0)
        {
            // The arrays still hold lights of an earlier frame, so the count alone is set to zero.
            cmd.SetGlobalVector(LightConstantBuffer._AdditionalLightsCount, default);
            return;
        }
        var slot = 0;
        // Here i walks the visible lights and slot the places filled. Once the arrays are full,
        // lights further down the list are left out.
        for (var i = 0; i < lights.visibleLights.Count && slot < m_AdditionalLightPositions.Length; i++)
        {
            // Passes over the main light, which has its own values, and lamps that
            // MultiLightManager says do not shine. An entry without a Light object is kept. With
            // the main light at 0 and light 1 not shining, light 2 lands in slot 0.
            if (i == lights.mainLightIndex || lights.visibleLights[i].Light is { } lamp && !MultiLightManager.Instance.Shines(lamp))
                continue;
            ZRenderPipeline.InitializeLightConstants_Common(lights.visibleLights, i, out m_AdditionalLightPositions[slot], out m_AdditionalLightColors[slot],
                out m_AdditionalLightAttenuations[slot], out m_AdditionalLightSpotDirections[slot], out m_AdditionalLightOcclusionProbeChannels[slot]);
            slot++;
        }
        // Whole arrays are sent, with old entries behind the last filled slot.
        cmd.SetGlobalVectors(LightConstantBuffer._AdditionalLightsPosition, m_AdditionalLightPositions);
        cmd.SetGlobalVectors(LightConstantBuffer._AdditionalLightsColor, m_AdditionalLightColors);
        cmd.SetGlobalVectors(LightConstantBuffer._AdditionalLightsAttenuation, m_AdditionalLightAttenuations);
        cmd.SetGlobalVectors(LightConstantBuffer._AdditionalLightsSpotDir, m_AdditionalLightSpotDirections);
        cmd.SetGlobalVectors(LightConstantBuffer._AdditionalLightOcclusionProbeChannel, m_AdditionalLightOcclusionProbeChannels);
        // Capped by what one object may receive: 5 filled slots with a limit of 4 give 4.
        cmd.SetGlobalVector(LightConstantBuffer._AdditionalLightsCount, new Vector4(Math.Min(slot, lights.maxPerObjectAdditionalLightsCount), 0));
    }

    static class LightConstantBuffer
    {
        /// <summary>
        /// Looked up once, as ids are quicker to pass than names. Both probe fields differ from the
        /// shader names they stand for, so search by the string.
        /// </summary>
        public static readonly int _MainLightPosition = Shader.PropertyId("_MainLightPosition"), _MainLightColor = Shader.PropertyId("_MainLightColor"),
            _MainLightOcclusionProbesChannel = Shader.PropertyId("_MainLightOcclusionProbes"), _AdditionalLightsCount = Shader.PropertyId("_AdditionalLightsCount"),
            _AdditionalLightsPosition = Shader.PropertyId("_AdditionalLightsPosition"), _AdditionalLightsColor = Shader.PropertyId("_AdditionalLightsColor"),
            _AdditionalLightsAttenuation = Shader.PropertyId("_AdditionalLightsAttenuation"), _AdditionalLightsSpotDir = Shader.PropertyId("_AdditionalLightsSpotDir"),
            _AdditionalLightOcclusionProbeChannel = Shader.PropertyId("_AdditionalLightsOcclusionProbes");
    }
}
