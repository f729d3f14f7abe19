/*
 * Gives QualityTable's grade lookup its shadow record type, keyed by EShadowGrade.
 */
namespace Orvex.Utility.Quality;

public sealed class QualityShadows : QualityTable<QualityShadow, EShadowGrade>;
