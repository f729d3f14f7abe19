/*
 * Holds the post effect rows; loadSettings loads it per platform.
 */
namespace Orvex.Utility.Quality;

public sealed class QualityPostEffects : QualityTable<QualityPostEffect, EPostEffectGrade>;
