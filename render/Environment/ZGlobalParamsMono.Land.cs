/*
 * Holds the look of the land and sends it to global shader properties. Two static tables pair each
 * property id with a function that reads the value from an instance, and UpdateDefaultGlobalParams
 * walks them, then sends the grass colour, the terrain coordinates and the cliff keyword. Light
 * settings go to ZGlobalParamsPass when that is active. Shader globals are shared, so the instance
 * that sends last decides, and a changed field shows only after another call.
 */
namespace Halvor.Rendering;

// What the land looks like from near and far. Distances are in hundredths of metres.
public sealed partial class ZGlobalParamsMono
{
    const string Cliffs = "_USING_GLOBAL_TERRAIN_CLIFF";

    /// <summary>Colours and slopes of the land round it, and of what lies farther out.</summary>
    public Texture2D?[] GlobalTerrainFarColorTex = new Texture2D?[2], GlobalTerrainFarNormaTex = new Texture2D?[2];

    /// <summary>Where grass takes another colour.</summary>
    public Texture2D? WorldColorMask;
    /// <summary>
    /// The blend distance of 1200 is 12 metres.
    /// </summary>
    public float ColorRandomizeMask_BlendContrast = 1, ColorRandomizeMask_BlendDistance = 1200, GrassColor_Saturation = 1;
    public Color GrassColorB = new(0.361907f, 0.540068f, 0.5625f);
    /// <summary>
    /// The mask has one size for far and one for near: 120 and 20 metres by default.
    /// </summary>
    public float WorldColorMask_ContrastA = 1, WorldColorMask_ScaleA = 1.1f, WorldColorMask_Tessellation_Far = 12000, WorldColorMask_Tessellation_Near = 2000;

    /// <summary>How far ground goes into the fog.</summary>
    public float DistanceFog_BlendContrast = 1, DistanceFog_BlendDistance = 4000, DistanceFog_BlendOpacity = 1, DistanceFog_BlendScale = 0.4f, DistanceFog_BlendBrightness = 1;

    /// <summary>The gleam of ground that is seen flat.</summary>
    public float SpecularFresnel_FloorSpecification = -1, SpecularFresnel_FallOff, SpecularFresnel_Scale = 1, Specular_Scale = 1;
    /// <summary>
    /// These three travel together in one vector, in this order.
    /// </summary>
    public float GlobalTerrainOffsetX, GlobalTerrainOffsetY, GlobalTerrainScale;

    /// <summary>Steep ground shows a rock of its own.</summary>
    public bool EnableTerrainSide;
    /// <summary>
    /// Sent whether or not EnableTerrainSide is set; the flag changes only the keyword.
    /// </summary>
    public Texture2D? TerrainSideColor, TerrainSideNormal, TerrainSideRMH;
    /// <summary>
    /// The last two go out under other names: the cross distance as the cliff's fade distance, here
    /// 100 metres, and the cross scale as its fade contrast.
    /// </summary>
    public float TerrainSideNearTilling = 2000, TerrainSideFarTilling = 6000, TerrainSideFarCrossDistance = 10000, TerrainSideFarCrossScale = 1;

    /// <summary>
    /// Ids are looked up once, when the type is initialized. The functions take the instance as an
    /// argument, so one table serves whichever object is sending and reads its present values. Both
    /// far arrays are read at 0 and 1 and must keep two entries, though an entry may be null.
    /// </summary>
    static readonly (int Id, Func<ZGlobalParamsMono, Texture?> Of)[] landTextures =
    [
        Named<Texture?>("_GlobalTerrainFarColorTex", s => s.GlobalTerrainFarColorTex[0]), Named<Texture?>("_GlobalTerrainSecFarColorTex", s => s.GlobalTerrainFarColorTex[1]),
        Named<Texture?>("_GlobalTerrainFarNormaTex", s => s.GlobalTerrainFarNormaTex[0]), Named<Texture?>("_GlobalTerrainSecFarNormaTex", s => s.GlobalTerrainFarNormaTex[1]),
        Named<Texture?>("_GlobalWorldColorMask", s => s.WorldColorMask), Named<Texture?>("_Global_CliffMap", s => s.TerrainSideColor),
        Named<Texture?>("_Global_CliffNormal", s => s.TerrainSideNormal), Named<Texture?>("_Global_CliffRMH", s => s.TerrainSideRMH),
    ];
    /// <summary>
    /// A new number needs its field and a row here; the loop in UpdateDefaultGlobalParams then
    /// sends it.
    /// </summary>
    static readonly (int Id, Func<ZGlobalParamsMono, float> Of)[] landNumbers =
    [
        Named("_GlobalColorRandomizeMask_BlendContrast", s => s.ColorRandomizeMask_BlendContrast), Named("_GlobalColorRandomizeMask_BlendDistance", s => s.ColorRandomizeMask_BlendDistance),
        Named("_GlobalGrassColor_Saturation", s => s.GrassColor_Saturation), Named("_GlobalWorldColorMask_ContrastA", s => s.WorldColorMask_ContrastA),
        Named("_GlobalWorldColorMask_ScaleA", s => s.WorldColorMask_ScaleA), Named("_GlobalWorldColorMask_Tessellation_Far", s => s.WorldColorMask_Tessellation_Far),
        Named("_GlobalWorldColorMask_Tessellation_Near", s => s.WorldColorMask_Tessellation_Near), Named("_GlobalDistanceFog_BlendContrast", s => s.DistanceFog_BlendContrast),
        Named("_GlobalDistanceFog_BlendDistance", s => s.DistanceFog_BlendDistance), Named("_GlobalDistanceFog_BlendOpacity", s => s.DistanceFog_BlendOpacity),
        Named("_GlobalDistanceFog_BlendScale", s => s.DistanceFog_BlendScale), Named("_GlobalDistanceFog_BlendBrightness", s => s.DistanceFog_BlendBrightness),
        Named("_GlobalTerrainSpecularFresnel_FloorSpecification", s => s.SpecularFresnel_FloorSpecification), Named("_GlobalTerrainSpecularFresnel_FallOff", s => s.SpecularFresnel_FallOff),
        Named("_GlobalTerrainSpecularFresnel_Scale", s => s.SpecularFresnel_Scale), Named("_GlobalTerrainSpecular_Scale", s => s.Specular_Scale),
        Named("_Global_Cliff_Scale_Near", s => s.TerrainSideNearTilling), Named("_Global_Cliff_Scale_Far", s => s.TerrainSideFarTilling),
        Named("_Global_Cliff_Fade_Distance", s => s.TerrainSideFarCrossDistance), Named("_Global_Cliff_Fade_Contrast", s => s.TerrainSideFarCrossScale),
    ];
    /// <summary>
    /// The colour and the packed vector fit neither table, so they have ids of their own.
    /// </summary>
    static readonly int grassColor = Shader.PropertyId("_GlobalGrassColorB"), coordinates = Shader.PropertyId("_GlobalTerrainCoordInfos");

    void UpdateDefaultGlobalParams()
    {
        // Instance is read only behind this check, which is what the null-forgiving mark relies
        // on.
        if (ZGlobalParamsPass.IsRuntimeActive)
            ZGlobalParamsPass.Instance!.UpdateLightParams(globalParameters_);
        foreach (var (id, of) in landTextures)
            Shader.SetGlobalTexture(id, of(this));
        foreach (var (id, of) in landNumbers)
            Shader.SetGlobalFloat(id, of(this));
        Shader.SetGlobalColor(grassColor, GrassColorB);
        Shader.SetGlobalVector(coordinates, new Vector4(GlobalTerrainOffsetX, GlobalTerrainOffsetY, GlobalTerrainScale));
        // Both ways are written out because a global keyword stays as it was last set: without the
        // else, it would remain on after land that had enabled it.
        if (EnableTerrainSide)
            Shader.EnableKeyword(Cliffs);
        else
            Shader.DisableKeyword(Cliffs);
    }

    /// <summary>
    /// Turns a property name into its id and keeps the function beside it; T lets textures and
    /// numbers share this helper.
    /// </summary>
    static (int, Func<ZGlobalParamsMono, T>) Named<T>(string property, Func<ZGlobalParamsMono, T> of) => (Shader.PropertyId(property), of);
}
