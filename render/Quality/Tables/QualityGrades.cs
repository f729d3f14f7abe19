/*
 * Holds the full quality records, from which the standard grades are taken.
 */
namespace Orvex.Utility.Quality;

public sealed class QualityGrades : QualityTable<QualityData, EQualityGrade>;
