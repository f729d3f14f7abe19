namespace Orvex.Utility.Quality;

/// <summary>Everything that decides how a frame is drawn. The player's own is stored in this form.</summary>
[Serializable]
public struct QualityData : IQualityRecord<EQualityGrade>
{
    /// <summary>Stored records of others are not used.</summary>
    public const int VERSION = 54;

    public EQualityGrade grade;
    public EResolution resolutionHeight;
    public ERenderScale renderScale;
    public EFrameRate frameRate;
    public float extendScale;
    public int charLimit, npcLimit, bulletLimit;
    public EShadowGrade shadowGrade;
    public EPostEffectGrade postEffectGrade;
    public ESceneDetailGrade sceneDetailGrade;
    public ECharDetailGrade charDetailGrade;
    public EEffectDetailGrade effectEffectGrade;
    public bool enableOutline, enableVSync, enableAA, enableBloom, enableSsr, enableVolumeFog, enableLightScattering, enableBloomLensflare, enableMotionBlur;
    public EUpScaleGrade enableUpScale;
    public MiscParams miscParams;
    public float sharpness;
    public int Anisotropic, AnisotropicLevel;
    public bool openTrilinear;

    readonly EQualityGrade IQualityRecord<EQualityGrade>.Grade => grade;
}
