/*
 * Holds the scene detail rows; loadSettings loads it per platform.
 */
namespace Orvex.Utility.Quality;

public sealed class QualitySceneDetails : QualityTable<QualitySceneDetail, ESceneDetailGrade>;
