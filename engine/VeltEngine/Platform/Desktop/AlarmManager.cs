namespace VeltEngine.Platform.Desktop;

/// <summary>Alarms serve to start the program again after it has ended: the next exit does so.</summary>
sealed class AlarmManager
{
    public const int RTC = 1;

    public void set(int kind, long time, object intent) => Runtime.StartsAgain = true;
}
