/*
 * Holds the character detail rows; loadSettings loads it per platform.
 */
namespace Orvex.Utility.Quality;

public sealed class QualityCharDetails : QualityTable<QualityCharDetail, ECharDetailGrade>;
