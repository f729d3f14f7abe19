using Halvor.Rendering;
using Orvex.ZAdare;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Tells all sounds of a scene its time of day, in hours.</summary>
public sealed class ZDayTimeHandler : VeltBehaviour
{
    const string DayNightRPTC_Name = "time_of_day";

    public float CurrentTime { get; private set; }

    protected override void Update()
    {
        if (FarshoreEnvInterface.instance is not { } environment)
            return;
        CurrentTime = environment.GetCurWeatherTime24();
        if (CurrentTime >= 0)
            ZAdareMgr.Instance.SetRTPCValue(DayNightRPTC_Name, CurrentTime);
    }
}
