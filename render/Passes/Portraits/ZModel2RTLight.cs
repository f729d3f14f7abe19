/*
 * Replaces the scene's global light with a fixed one while models are drawn, and restores it
 * afterwards. The order is Note once, SwitchLightType for each picture, PutBack once, as
 * ZModelSnapshotRenderPass.Draw does it. Note reads the global state directly, while the other two
 * write their changes into a command list. What was noted lies in static arrays, so only one state
 * is kept at a time and a second Note overwrites the first.
 */
namespace Halvor.Rendering;

/// <summary>The light of pictures of models, the same at any time and place.</summary>
public static class ZModel2RTLight
{
    const int None = 5;

    /// <summary>Shade and lamps of the place in the world where the models happen to stand.</summary>
    static readonly string[] ofPlace = ["_MAIN_LIGHT_SHADOWS", "_ASM_SHADOW", "_CLOUD_SHADOWS", "_CHARACTER_SHADOWS", "_MULTI_LIGHTS", "_ADDITIONAL_LIGHTS"];
    /// <summary>
    /// Static fields are initialised from top to bottom, so this must stay below ofPlace, and noted
    /// below changed; otherwise Length would be read from null.
    /// </summary>
    static readonly bool[] wasOfPlace = new bool[ofPlace.Length];

    static readonly int sun = Shader.PropertyId("_UELightColor"), sunParams = Shader.PropertyId("_CreatureMainLightParam1"), turnsWithCamera = Shader.PropertyId("_CameraLight2World"),
        sky = Shader.PropertyId("_UESkylightColor"), skyParams = Shader.PropertyId("_CreatureMainLightParam2"), direction = Shader.PropertyId("_GloabCameraLightParm"),
        thingsSun = Shader.PropertyId("_MainLightPosition"), thingsSunColor = Shader.PropertyId("_MainLightColor"), thingsSky = Shader.PropertyId("velt_AmbientSky"),
        thingsGround = Shader.PropertyId("velt_AmbientGround"), tint = Shader.PropertyId("_creatureLightColor");

    /// <summary>
    /// Holds each property that SwitchLightType sets. One that is set there but not listed here
    /// would keep the models' value after PutBack. The list must also stay below the ids, or it
    /// would be filled with zeros.
    /// </summary>
    static readonly int[] changed = [ZShaderPropertyId.worldSpaceCameraPos, sun, sunParams, turnsWithCamera, sky, skyParams, direction, thingsSun, thingsSunColor, thingsSky, thingsGround, tint];
    static readonly Vector4[] noted = new Vector4[changed.Length];

    /// <summary>
    /// Read again at each switch, so a new value shows with the next picture. The last one has no
    /// initial value and starts at 0.
    /// </summary>
    public static float creatureSunlightColorIntensity = 1, creatureSunlight_LowLightIntensity = 0.6f, creatureSunlight_ToonIntensityScale = 0.35f, creatureSunlight_ToonSaturationScale = 1,
        creatureSkylightColorIntensity = 1, creatureSkyight_LowLightIntensity = 1, creatureSkylight_ToonIntensityScale = 0.7f, creatureSkylight_ToonSaturationScale = 0.3f,
        creaturePointlightColorIntensity;
    public static Color creatureSunlightColor = new(2.1f, 1.97f, 1.365f), creatureSkylightColor = new(0.437f, 0.486f, 0.52f);

    /// <summary>Counts from early morning to night, which look alike. 5 leaves the light as the scene has it.</summary>
    public static int CurCreatureRTLightType { get; set; } = 2;

    /// <summary>From the left above the viewer.</summary>
    static readonly Vector4 fromViewer = new(-0.35f, 0.5f, 0.79f, 1);

    /// <summary>What is not alive takes the light of the world, whose place is the camera's here.</summary>
    static readonly Vector4 beforeThings = new Vector4(-0.35f, 0.5f, -0.79f, 0), brightness = new(1.35f, 1.27f, 1.12f, 1), aboveThings = new(0.5f, 0.54f, 0.64f, 1), belowThings = new(0.34f, 0.32f, 0.32f, 1);

    public static void SwitchLightType(CommandList cmd, int i, Vector4 cameraPos)
    {
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, cameraPos);
        // From 5 up, light and keywords stay as they are, but the camera position above is set
        // already. Smaller numbers are not told apart: 0 and 4 give the same light.
        if (i >= None)
            return;
        cmd.SetGlobalVector(tint, default);
        cmd.SetGlobalFloat(turnsWithCamera, 1);
        cmd.SetGlobalVector(direction, fromViewer);
        // Has the x and y of fromViewer, but z is -0.79 instead of 0.79, and w is 0, which marks a
        // direction and not a point.
        cmd.SetGlobalVector(thingsSun, beforeThings);
        cmd.SetGlobalVector(thingsSunColor, brightness);
        cmd.SetGlobalVector(thingsSky, aboveThings);
        cmd.SetGlobalVector(thingsGround, belowThings);
        foreach (var keyword in ofPlace)
            cmd.SetKeyword(keyword, false);
        // The colour is multiplied by its intensity before the conversion; with the initial
        // intensity of 1, (2.1, 1.97, 1.365) goes in unchanged. The toon scales are used twice,
        // here within the colour and below as plain numbers for the shader.
        cmd.SetGlobalVector(sun, ZCreatureCalculate.UE_LightColor(creatureSunlightColor * creatureSunlightColorIntensity, creatureSunlight_ToonSaturationScale, creatureSunlight_ToonIntensityScale));
        cmd.SetGlobalVector(sunParams, new Vector4(creatureSunlight_LowLightIntensity, creatureSunlight_ToonIntensityScale, creatureSunlight_ToonSaturationScale, creaturePointlightColorIntensity));
        cmd.SetGlobalVector(sky, ZCreatureCalculate.UE_SkylightColor(creatureSkylightColor * creatureSkylightColorIntensity, creatureSkylight_ToonSaturationScale, creatureSkylight_ToonIntensityScale));
        cmd.SetGlobalVector(skyParams, new Vector4(creatureSkyight_LowLightIntensity, creatureSkylight_ToonIntensityScale, creatureSkylight_ToonSaturationScale, 1));
    }

    /// <summary>The light of the scene, to be put back after the pictures.</summary>
    internal static void Note()
    {
        // Values and properties belong together by index alone, here and in PutBack.
        for (var i = 0; i < changed.Length; i++)
            noted[i] = Shader.GetGlobalVector(changed[i]);
        for (var i = 0; i < ofPlace.Length; i++)
            wasOfPlace[i] = Shader.IsKeywordEnabled(ofPlace[i]);
    }

    internal static void PutBack(CommandList cmd)
    {
        // Restores the whole list even if light type 5 changed only the camera position; the other
        // properties then get back the values noted for them.
        for (var i = 0; i < changed.Length; i++)
            cmd.SetGlobalVector(changed[i], noted[i]);
        for (var i = 0; i < ofPlace.Length; i++)
            cmd.SetKeyword(ofPlace[i], wasOfPlace[i]);
    }
}
