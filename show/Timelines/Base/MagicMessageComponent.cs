using VeltEngine;

namespace Magic;

/// <summary>Hears what clips want to change that is not theirs. In the game that is the pace of time.</summary>
public sealed class MagicMessageComponent
{
    static MagicMessageComponent? instance_;

    public static MagicMessageComponent Instance => instance_ ??= new();

    public void MessageInvoke(TimeScaleChange change) => Time.TimeScale = change.timeScale;
}
