/*
 * Carries the offsets that ExtLoopWeatherData.Tick found for one moment, with a scale that Tick
 * sets to 1.
 */
namespace Halvor.Rendering;

public readonly record struct ExtLoopWeatherInfo(float SunIntensityOffset, float EnvIntensityOffset, float WindIntensityOffset, float WindFrequencyOffset, float Scale);
