namespace Orvex.ZEffect;

public interface IEffectSwitches
{
    bool IsEnabled { get; set; }
    bool UseAsyncLoad { get; set; }
    bool EffectCountMonitor { get; set; }

    /// <summary>Reads the limits of details again, for the present quality.</summary>
    void ImportEffectLimitGradeConf();
}
