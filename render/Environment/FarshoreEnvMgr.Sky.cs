/*
 * Carries the sky's extra look between a record config and the live scene, in both directions.
 * Tables pair each shader property or keyword with a field of the config; SetConfigExtParams walks
 * them to write the sky's material, and GetConfigExtParams walks the same ones to read it back.
 * Grey scale, cloud opacities, tints and wind lie in volumes and are copied by hand in both
 * methods. ImportSkyToVolume is a shorter way that takes only the four opacities from the material
 * to the control volume.
 */
namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    /// <summary>
    /// Returns a reference to the field, so one lambda serves for reading in SetConfigExtParams and
    /// for assigning in GetConfigExtParams. It has to name a field, since an ordinary property
    /// cannot be returned by reference.
    /// </summary>
    delegate ref T Field<T>(FarshoreEnvRecordConfig config);

    // What lies over the sky: two pictures, and a line with a crack.
    static readonly (int Id, Field<Texture?> Of)[] skyTextures =
    [
        Named<Texture?>("Override_Texture_01", c => ref c.skyOverrideTexture01), Named<Texture?>("Override_Texture_02", c => ref c.skyOverrideTexture02),
        Named<Texture?>("_LineBaseTex", c => ref c.LineBaseTex), Named<Texture?>("_LineSubTex", c => ref c.LineSubTex), Named<Texture?>("_LineNoiseTex", c => ref c.LineNoiseTex),
    ];
    static readonly (int Id, Field<Color> Of)[] skyColors =
    [
        Named<Color>("Override_Color_01", c => ref c.skyOverrideColor1), Named<Color>("Override_Color_02", c => ref c.skyOverrideColor2), Named<Color>("_LineColor", c => ref c.LineColor),
        Named<Color>("_LineRimColor", c => ref c.LineRimColor), Named<Color>("_LineSubColor", c => ref c.LineSubColor),
    ];
    static readonly (int Id, Field<Vector4> Of)[] skyVectors =
        [Named<Vector4>("_LinePointParams", c => ref c.LinePointParams), Named<Vector4>("_LineNoiseSpeed", c => ref c.LineNoiseSpeed)];
    /// <summary>
    /// An entry added to one of these tables takes part in both directions with no other change.
    /// Its type has to fit the table, because that decides which setter and getter of the material
    /// are used.
    /// </summary>
    static readonly (int Id, Field<float> Of)[] skyNumbers =
    [
        Named<float>("Override_Roll_Speed", c => ref c.skyOverrideRollSpeed), Named<float>("Override_01_To_02_Cross", c => ref c.skyOverrideCross),
        Named<float>("Override_Opacity01", c => ref c.skyOverrideDensity), Named<float>("_LineRollSpeed", c => ref c.LineRollSpeed), Named<float>("_LineDistanceScale", c => ref c.LineDistanceScale),
        Named<float>("_LineHorizontalOffset", c => ref c.LineHorizontalOffset), Named<float>("_LineDistanceOffset", c => ref c.LineDistanceOffset), Named<float>("_LineContrast", c => ref c.LineContrast),
        Named<float>("_LineIntensity", c => ref c.LineIntensity), Named<float>("_LineCrossStart", c => ref c.LineCrossStart), Named<float>("_LineCrossRange", c => ref c.LineCrossRange),
        Named<float>("_LineSubRollSpeed", c => ref c.LineSubRollSpeed), Named<float>("_LineNoiseScale", c => ref c.LineNoiseScale), Named<float>("_LineNoiseIntensity", c => ref c.LineNoiseIntensity),
    ];
    /// <summary>
    /// Keywords are used by their text, so these entries have no id and do not go through Named.
    /// </summary>
    static readonly (string Keyword, Field<bool> Of)[] skySwitches =
        [("_ENABLE_OVERRIDE_TEXTURE", c => ref c.enableSkyOverrideKey), ("_ENABLE_SKY_CRACK", c => ref c.UseSkyCrack), ("_ENABLE_SKY_CRACK_WS_UV", c => ref c.UseSkyCrackWsUv)];

    /// <summary>What only whole weathers have: other pictures over the sky and its line, and how grey everything is.</summary>
    public void SetConfigExtParams(FarshoreEnvRecordConfig config)
    {
        // Colour grading, sky material and control volume are looked up one by one; a missing
        // grading or sky does not keep the others from being set.
        if (GetColorGrading() is { } grading)
            grading.GreyScale.Value = config.ColorGradingGreyScale;
        if (SkyGlue is { } sky)
        {
            foreach (var (id, of) in skyTextures)
                sky.SetTexture(id, of(config));
            foreach (var (id, of) in skyColors)
                sky.SetColor(id, of(config));
            foreach (var (id, of) in skyVectors)
                sky.SetVector(id, of(config));
            foreach (var (id, of) in skyNumbers)
                sky.SetFloat(id, of(config));
            foreach (var (keyword, of) in skySwitches)
                EnableSkyKey(sky, of(config), keyword);
        }
        // Only values are written here. ApplySkybox reads parameters of the same names from the
        // effective volume and heeds them only where they are overridden.
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        (control.CloudSOpacity.Value, control.CloudZOpacity.Value, control.CloudHOpacity.Value, control.RingOpacity.Value) =
            (config.CloudSOpacity, config.CloudZOpacity, config.CloudHOpacity, config.RingOpacity);
        (control.Atmosphere_Color_Mult.Value, control.Atmosphere_Color_Lerp.Value) = (config.Atmosphere_Color_Mult, config.Atmosphere_Color_Lerp);
        (control.WindSpeed_CloudZ.Value, control.CloudS_ShiftU.Value, control.CloudS_ShiftU_AnimetionSpeed.Value) =
            (config.WindSpeed_CloudZ, config.CloudS_ShiftU, config.CloudS_ShiftU_AnimetionSpeed);
    }

    /// <summary>The same backwards.</summary>
    public void GetConfigExtParams(FarshoreEnvRecordConfig config)
    {
        // Writes into the config that the caller passes. Where a source is missing, its fields
        // keep what they held before.
        if (GetColorGrading() is { } grading)
            config.ColorGradingGreyScale = grading.GreyScale.Value;
        if (SkyGlue is { } sky)
        {
            // The assignment goes through the returned reference straight into the config: a
            // material with "Override_01_To_02_Cross" at 0.4 leaves 0.4 in skyOverrideCross.
            foreach (var (id, of) in skyTextures)
                of(config) = sky.GetTexture(id);
            foreach (var (id, of) in skyColors)
                of(config) = sky.GetColor(id);
            foreach (var (id, of) in skyVectors)
                of(config) = sky.GetVector(id);
            foreach (var (id, of) in skyNumbers)
                of(config) = sky.GetFloat(id);
            foreach (var (keyword, of) in skySwitches)
                of(config) = sky.IsKeywordEnabled(keyword);
        }
        // The mirror image of the end of SetConfigExtParams. These values are in no table, so a
        // new one has to be added in both methods or it is lost on the way back.
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        (config.CloudSOpacity, config.CloudZOpacity, config.CloudHOpacity, config.RingOpacity) =
            (control.CloudSOpacity.Value, control.CloudZOpacity.Value, control.CloudHOpacity.Value, control.RingOpacity.Value);
        (config.Atmosphere_Color_Mult, config.Atmosphere_Color_Lerp) = (control.Atmosphere_Color_Mult.Value, control.Atmosphere_Color_Lerp.Value);
        (config.WindSpeed_CloudZ, config.CloudS_ShiftU, config.CloudS_ShiftU_AnimetionSpeed) =
            (control.WindSpeed_CloudZ.Value, control.CloudS_ShiftU.Value, control.CloudS_ShiftU_AnimetionSpeed.Value);
    }

    /// <summary>Clouds and rings of the volume become as thick as the sky's material shows them.</summary>
    public void ImportSkyToVolume()
    {
        // Needs both the sky and the control volume; if either is missing, nothing is changed.
        if (SkyGlue is not { Mat: var sky } || GetWeatherParamsVolume.Control is not { } control)
            return;
        (control.CloudHOpacity.Value, control.CloudSOpacity.Value) = (Of("Clouds_OpacityH01"), Of("Clouds_OpacityS01"));
        (control.CloudZOpacity.Value, control.RingOpacity.Value) = (Of("Clouds_OpacityZ01"), Of("Ring_Opacity"));

        // Reads the material itself, with the property names that ApplySkybox writes the opacities
        // to.
        float Of(string property) => sky.GetFloat(Shader.PropertyId(property));
    }

    /// <summary>
    /// Exists so that T is stated once and the lambda gets its delegate type, while the name
    /// becomes an id.
    /// </summary>
    static (int, Field<T>) Named<T>(string property, Field<T> of) => (Shader.PropertyId(property), of);
}
