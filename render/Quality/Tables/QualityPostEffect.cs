namespace Orvex.Utility.Quality;

[Serializable]
public sealed class QualityPostEffect : IQualityRecord<EPostEffectGrade>
{
    public EPostEffectGrade grade;
    public EPostEffectMask rendererPassMask;

    EPostEffectGrade IQualityRecord<EPostEffectGrade>.Grade => grade;

    public bool IsPassActive(EPostEffectMask mask) => (rendererPassMask & mask) != 0;
}
