/*
 * Answers for the phone's activity: the alarm service is a new AlarmManager, any other service an
 * empty object.
 */
namespace VeltEngine.Platform.Desktop;

/// <summary>
/// Deriving from EmptyObject makes PlatformCall.Invoke answer unknown methods with an empty object
/// instead of throwing.
/// </summary>
sealed class Activity : EmptyObject
{
    public object getSystemService(string name) => name == Context.ALARM_SERVICE ? new AlarmManager() : new EmptyObject();
}
