using Orvex.ZEffect;

namespace Orvex.Utility.Quality;

/// <summary>How many effects show each of their details at once.</summary>
public interface IEffectLimits
{
    uint GetEffectGradeLimit(EEffectLod grade);
    void SetEffectGradeLimit(EEffectLod grade, uint limit);
}
