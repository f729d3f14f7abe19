/*
 * Evaluates four curves at a given time, each repeating with its own length, and returns the
 * offsets together.
 */
namespace Halvor.Rendering;

/// <summary>Small changes of light and wind that come again and again.</summary>
[Serializable]
public sealed class ExtLoopWeatherData
{
    const float Length = 12;

    public KeyframeCurve SunIntensityOffset = KeyframeCurve.Constant(0, Length, 0), EnvIntensityOffset = KeyframeCurve.Constant(0, Length, 0),
        WindIntensityOffset = KeyframeCurve.Constant(0, Length, 0), WindFrequencyOffset = KeyframeCurve.Constant(0, Length, 0);

    public ExtLoopWeatherInfo Tick(float time) =>
        new(Looped(SunIntensityOffset, time), Looped(EnvIntensityOffset, time), Looped(WindIntensityOffset, time), Looped(WindFrequencyOffset, time), 1);

    /// <summary>
    /// The last key's time is the period: with 12, time 27 reads the curve at 3. An empty curve, or
    /// one ending at 0, gives 0 and avoids a remainder by zero.
    /// </summary>
    static float Looped(KeyframeCurve curve, float time) => curve.Keys is [.., { Time: > 0 } last] ? curve.Evaluate(time % last.Time) : 0;
}
