/*
 * Holds the effect detail rows; loadSettings loads it per platform.
 */
namespace Orvex.Utility.Quality;

public sealed class QualityEffectDetails : QualityTable<QualityEffectDetail, EEffectDetailGrade>;
