/*
 * Sets the hour and then freezes the time in its own name while enabled; disabling withdraws that.
 * Without an environment instance nothing happens.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame.Home;

/// <summary>Holds the time of day while it is there.</summary>
public sealed class GardenHour : VeltBehaviour
{
    [SerializeField] float hour_ = 12;

    protected override void OnEnable()
    {
        FarshoreEnvInterface.instance?.SetCurWeatherTime24(hour_, true);
        FarshoreEnvInterface.instance?.FrozenWeatherTime(true, this);
    }

    protected override void OnDisable() => FarshoreEnvInterface.instance?.FrozenWeatherTime(false, this);
}
