using Halvor.Rendering;
using Orvex.ZAdare;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Tells all sounds of a scene its time of day, in hours, and how much it rains, from 0 to 1.</summary>
public sealed class ZDayTimeHandler : VeltBehaviour
{
    const string DayNightRPTC_Name = "time_of_day", Rain = "rain";

    public float TimeOffsetTest;

    public float CurrentTime { get; private set; }

    protected override void Update()
    {
        if (FarshoreEnvInterface.instance is not { } environment)
            return;
        CurrentTime = environment.GetCurWeatherTime24();
        if (CurrentTime >= 0)
            ZAdareMgr.Instance.SetRTPCValue(DayNightRPTC_Name, CurrentTime);
        ZAdareMgr.Instance.SetRTPCValue(Rain, environment.EnvRecord?.Rain ?? 0);
    }

    protected override void OnDisable() => ZAdareMgr.Instance.SetRTPCValue(Rain, 0);
}
