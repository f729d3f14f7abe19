/*
 * Carries the effect counts of one grade as plain data; listeners of EffectDetail share the one
 * object.
 */
namespace Orvex.Utility.Quality;

[Serializable]
public sealed class QualityEffectDetail : IQualityRecord<EEffectDetailGrade>
{
    public EEffectDetailGrade grade;
    public uint effectVeryLowCount, effectLowCount, effectMediumCount, effectHighCount, effectVeryHighCount;
    public int maxParticleCount;

    EEffectDetailGrade IQualityRecord<EEffectDetailGrade>.Grade => grade;
}
