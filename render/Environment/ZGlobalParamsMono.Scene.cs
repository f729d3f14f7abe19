/*
 * Keeps the settings that a scene is saved with and passes them on by two ways.
 * UpdateDefaultGlobalParams writes pictures, numbers, grass colour, coordinates and the cliff
 * keyword straight to shader globals. Light, water, rim, mobile and plant shadow settings live in
 * globalParameters_ and go through ZGlobalParamsPass, which is called only while it is active. The
 * two setters change globalParameters_ at run time: the one for plants informs the pass at once,
 * while the one for water only stores, and UpdateSurfaces carries its values over.
 */
using Orvex.Core;

namespace Halvor.Rendering;

// What a scene says about its surfaces, its grass and its far ground.
public sealed partial class ZGlobalParamsMono
{
    const string Cliffs = "_USING_GLOBAL_TERRAIN_CLIFF";

    /// <summary>
    /// The one store for what the pass is given; the setters write into it, so their values replace
    /// those saved with the scene for as long as this object lives.
    /// </summary>
    [SerializeField] ZGlobalLightParamsSettings globalParameters_ = new();

    // Of the ground beyond the land, near and farther.
    [SerializeField] Texture2D?[] GlobalTerrainFarColorTex = new Texture2D?[2], GlobalTerrainFarNormaTex = new Texture2D?[2];
    [SerializeField] float GlobalTerrainOffsetX, GlobalTerrainOffsetY, GlobalTerrainScale;

    /// <summary>Where grass has its other colour. It repeats after so many hundredths of metres.</summary>
    [SerializeField] Texture2D? WorldColorMask;
    /// <summary>
    /// Far and near sizes of the repeat: 120 and 20 metres by default.
    /// </summary>
    [SerializeField] float WorldColorMask_ContrastA = 1, WorldColorMask_ScaleA = 1.1f, WorldColorMask_Tessellation_Far = 12000, WorldColorMask_Tessellation_Near = 2000;
    [SerializeField] float ColorRandomizeMask_BlendContrast = 1, ColorRandomizeMask_BlendDistance = 1200, GrassColor_Saturation = 1;
    [SerializeField] Color GrassColorB = new(0.361907f, 0.540068f, 0.5625f);

    /// <summary>
    /// Fog blending starts from a distance of 4000, which is 40 metres.
    /// </summary>
    [SerializeField] float DistanceFog_BlendContrast = 1, DistanceFog_BlendDistance = 4000, DistanceFog_BlendOpacity = 1, DistanceFog_BlendScale = 0.4f, DistanceFog_BlendBrightness = 1;
    [SerializeField] float SpecularFresnel_FloorSpecification = -1, SpecularFresnel_FallOff, SpecularFresnel_Scale = 1, Specular_Scale = 1;

    /// <summary>Steep ground has pictures of its own, which repeat after so many hundredths of metres.</summary>
    [SerializeField] bool EnableTerrainSide;
    [SerializeField] Texture2D? TerrainSideColor, TerrainSideNormal, TerrainSideRMH;
    /// <summary>
    /// By default the pictures repeat after 20 metres near and 60 metres far, with a cross distance
    /// of 100 metres.
    /// </summary>
    [SerializeField] float TerrainSideNearTilling = 2000, TerrainSideFarTilling = 6000, TerrainSideFarCrossDistance = 10000, TerrainSideFarCrossScale = 1;

    public ZGlobalLightParamsSettings GlobalParameters => globalParameters_;

    /// <summary>
    /// Stores both colours before asking for the pass, so they are not lost while it is inactive: a
    /// later update hands over the same settings.
    /// </summary>
    public void SetAndUpdatePlantColorInfos(Color plantShadow, Color envRim)
    {
        (globalParameters_.plantShadowColor, globalParameters_.envRimColor) = (plantShadow, envRim);
        if (ZGlobalParamsPass.IsRuntimeActive)
            ZGlobalParamsPass.Instance!.UpdatePlantShadowColor(globalParameters_);
    }

    /// <summary>It shows in the next frame.</summary>
    public void SetAndUpdateWaterSpecularAttenuation(float waterAttenuation, float oceanAttenuation, float oceanGlossness, Color fogColor, Color foamColor) =>
        (globalParameters_.waterSpecularAttenuation, globalParameters_.oceanSpecularAttenuation, globalParameters_.oceanSpecularGlossness, globalParameters_.quadPC_FogColor, globalParameters_.quadPC_oceanFoamColor) =
            (waterAttenuation, oceanAttenuation, oceanGlossness, fogColor, foamColor);

    /// <summary>
    /// Sends everything again on each call, with no check for changes, so call it after fields were
    /// changed and not only at the start.
    /// </summary>
    public void UpdateDefaultGlobalParams()
    {
        if (ZGlobalParamsPass.IsRuntimeActive)
            ZGlobalParamsPass.Instance!.UpdateLightParams(globalParameters_);
        // ElementAtOrDefault lets a far array be shorter than two: with one picture the second
        // property gets null instead of an exception. The array itself must not be null.
        ReadOnlySpan<(string Name, Texture2D? Picture)> pictures =
        [
            ("_GlobalTerrainFarColorTex", GlobalTerrainFarColorTex.ElementAtOrDefault(0)), ("_GlobalTerrainSecFarColorTex", GlobalTerrainFarColorTex.ElementAtOrDefault(1)),
            ("_GlobalTerrainFarNormaTex", GlobalTerrainFarNormaTex.ElementAtOrDefault(0)), ("_GlobalTerrainSecFarNormaTex", GlobalTerrainFarNormaTex.ElementAtOrDefault(1)),
            ("_GlobalWorldColorMask", WorldColorMask), ("_Global_CliffMap", TerrainSideColor), ("_Global_CliffNormal", TerrainSideNormal), ("_Global_CliffRMH", TerrainSideRMH),
        ];
        // Empty pictures are passed on as null too, and the id is looked up by name on each call.
        foreach (var (name, picture) in pictures)
            Shader.SetGlobalTexture(Shader.PropertyId(name), picture);
        // Names and fields do not always match: TerrainSideNearTilling goes out as a cliff scale,
        // and TerrainSideFarCrossScale as the fade contrast. Check both sides of a pair before
        // renaming either.
        ReadOnlySpan<(string Name, float Value)> numbers =
        [
            ("_GlobalColorRandomizeMask_BlendContrast", ColorRandomizeMask_BlendContrast), ("_GlobalColorRandomizeMask_BlendDistance", ColorRandomizeMask_BlendDistance),
            ("_GlobalGrassColor_Saturation", GrassColor_Saturation), ("_GlobalWorldColorMask_ContrastA", WorldColorMask_ContrastA), ("_GlobalWorldColorMask_ScaleA", WorldColorMask_ScaleA),
            ("_GlobalWorldColorMask_Tessellation_Far", WorldColorMask_Tessellation_Far), ("_GlobalWorldColorMask_Tessellation_Near", WorldColorMask_Tessellation_Near),
            ("_GlobalDistanceFog_BlendContrast", DistanceFog_BlendContrast), ("_GlobalDistanceFog_BlendDistance", DistanceFog_BlendDistance), ("_GlobalDistanceFog_BlendOpacity", DistanceFog_BlendOpacity),
            ("_GlobalDistanceFog_BlendScale", DistanceFog_BlendScale), ("_GlobalDistanceFog_BlendBrightness", DistanceFog_BlendBrightness),
            ("_GlobalTerrainSpecularFresnel_FloorSpecification", SpecularFresnel_FloorSpecification), ("_GlobalTerrainSpecularFresnel_FallOff", SpecularFresnel_FallOff),
            ("_GlobalTerrainSpecularFresnel_Scale", SpecularFresnel_Scale), ("_GlobalTerrainSpecular_Scale", Specular_Scale),
            ("_Global_Cliff_Scale_Near", TerrainSideNearTilling), ("_Global_Cliff_Scale_Far", TerrainSideFarTilling), ("_Global_Cliff_Fade_Distance", TerrainSideFarCrossDistance), ("_Global_Cliff_Fade_Contrast", TerrainSideFarCrossScale),
        ];
        foreach (var (name, value) in numbers)
            Shader.SetGlobalFloat(Shader.PropertyId(name), value);
        // The colour goes out as a plain vector of its components.
        Shader.SetGlobalVector(Shader.PropertyId("_GlobalGrassColorB"), GrassColorB);
        Shader.SetGlobalVector(Shader.PropertyId("_GlobalTerrainCoordInfos"), new Vector4(GlobalTerrainOffsetX, GlobalTerrainOffsetY, GlobalTerrainScale));
        // The keyword is global and outlasts this object, so a scene without steep pictures has to
        // switch it off itself.
        if (EnableTerrainSide)
            Shader.EnableKeyword(Cliffs);
        else
            Shader.DisableKeyword(Cliffs);
    }

    /// <summary>
    /// Hands over the water, rim and mobile parts of the settings; light and plant shadow have
    /// their own calls above. Values stored by the water setter reach the pass here.
    /// </summary>
    void UpdateSurfaces()
    {
        // While the pass is inactive nothing is sent or queued; the settings stay stored and go
        // out with the next call that finds it active.
        if (!ZGlobalParamsPass.IsRuntimeActive)
            return;
        var pass = ZGlobalParamsPass.Instance!;
        pass.UpdateWaterSpecularAttenuation(globalParameters_);
        pass.UpdateGlobalRimParams(globalParameters_);
        pass.UpdateMobileParams(globalParameters_);
    }
}
