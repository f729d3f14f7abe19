namespace Orvex.Utility.Quality;

[Serializable]
public sealed class QualityPostEffect : IQualityRecord<EPostEffectGrade>
{
    public EPostEffectGrade grade;
    public EPostEffectMask rendererPassMask;
    /// <summary>Of the kinds of glow the finest runs that draws without an error.</summary>
    public bool fineGlow, finestGlow;
    public bool streaks, lensBlur;

    EPostEffectGrade IQualityRecord<EPostEffectGrade>.Grade => grade;

    public bool IsPassActive(EPostEffectMask mask) => (rendererPassMask & mask) != 0;
}
