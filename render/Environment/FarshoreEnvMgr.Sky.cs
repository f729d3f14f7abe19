namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    /// <summary>What only whole weathers have: other pictures over the sky and its line, and how grey everything is.</summary>
    public void SetConfigExtParams(FarshoreEnvRecordConfig config)
    {
        if (GetColorGrading() is { } grading)
            grading.GreyScale.Value = config.ColorGradingGreyScale;
        if (SkyGlue is { } sky)
        {
            Switch("_ENABLE_OVERRIDE_TEXTURE", config.enableSkyOverrideKey);
            if (config.enableSkyOverrideKey)
            {
                SetTexture("Override_Texture_01", config.skyOverrideTexture01);
                SetTexture("Override_Texture_02", config.skyOverrideTexture02);
                SetVector("Override_Color_01", config.skyOverrideColor1);
                SetVector("Override_Color_02", config.skyOverrideColor2);
                SetFloat("Override_Roll_Speed", config.skyOverrideRollSpeed);
                SetFloat("Override_01_To_02_Cross", config.skyOverrideCross);
                SetFloat("Override_Opacity01", config.skyOverrideDensity);
            }
            SetTexture("_LineBaseTex", config.LineBaseTex);
            SetTexture("_LineSubTex", config.LineSubTex);
            SetTexture("_LineNoiseTex", config.LineNoiseTex);
            SetVector("_LineColor", config.LineColor);
            SetVector("_LineRimColor", config.LineRimColor);
            SetVector("_LineSubColor", config.LineSubColor);
            SetVector("_LinePointParams", config.LinePointParams);
            SetVector("_LineNoiseSpeed", config.LineNoiseSpeed);
            SetFloat("_LineRollSpeed", config.LineRollSpeed);
            SetFloat("_LineDistanceScale", config.LineDistanceScale);
            SetFloat("_LineHorizontalOffset", config.LineHorizontalOffset);
            SetFloat("_LineDistanceOffset", config.LineDistanceOffset);
            SetFloat("_LineContrast", config.LineContrast);
            SetFloat("_LineIntensity", config.LineIntensity);
            SetFloat("_LineCrossStart", config.LineCrossStart);
            SetFloat("_LineCrossRange", config.LineCrossRange);
            SetFloat("_LineSubRollSpeed", config.LineSubRollSpeed);
            SetFloat("_LineNoiseScale", config.LineNoiseScale);
            SetFloat("_LineNoiseIntensity", config.LineNoiseIntensity);
            Switch("_ENABLE_SKY_CRACK", config.UseSkyCrack);
            Switch("_ENABLE_SKY_CRACK_WS_UV", config.UseSkyCrackWsUv);

            void SetTexture(string name, Texture? texture) => sky.SetTexture(Shader.PropertyId(name), texture);
            void SetVector(string name, Vector4 value) => sky.SetVector(Shader.PropertyId(name), value);
            void SetFloat(string name, float value) => sky.SetFloat(Shader.PropertyId(name), value);
            void Switch(string keyword, bool on)
            {
                if (on)
                    sky.EnableKeyword(keyword);
                else
                    sky.DisableKeyword(keyword);
            }
        }
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        (control.CloudSOpacity.Value, control.CloudZOpacity.Value, control.CloudHOpacity.Value, control.RingOpacity.Value) =
            (config.CloudSOpacity, config.CloudZOpacity, config.CloudHOpacity, config.RingOpacity);
        (control.Atmosphere_Color_Mult.Value, control.Atmosphere_Color_Lerp.Value) = (config.Atmosphere_Color_Mult, config.Atmosphere_Color_Lerp);
        (control.WindSpeed_CloudZ.Value, control.CloudS_ShiftU.Value, control.CloudS_ShiftU_AnimetionSpeed.Value) =
            (config.WindSpeed_CloudZ, config.CloudS_ShiftU, config.CloudS_ShiftU_AnimetionSpeed);
    }
}
