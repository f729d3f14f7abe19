/*
 * Restarts the program through Android's alarm service. The launch intent is wrapped in a pending
 * intent, which the system can start after this process is gone, an alarm is set for it, and only
 * then does the process exit.
 */
using VeltEngine.Platform;

namespace Orvex.SDK;

partial class ZDevices
{
    /// <summary>Ends the program after ordering its next start at the system's clock.</summary>
    public static void RestartApp()
    {
        // The value of Android's PendingIntent.FLAG_IMMUTABLE: whoever sends the intent cannot
        // fill in its open fields.
        const int immutable = 67108864;
        using var activity = PlatformBridge.Activity;
        using var packages = activity.Call<PlatformObject>("getPackageManager");
        using var application = activity.Call<PlatformObject>("getApplication");
        using var launch = packages.Call<PlatformObject>("getLaunchIntentForPackage", activity.Call<string?>("getPackageName"));
        using var intents = new PlatformClass("android.app.PendingIntent");
        using var start = intents.CallStatic<PlatformObject>("getActivity", application, 0, launch, immutable);
        using var context = new PlatformClass("android.content.Context");
        using var alarms = activity.Call<PlatformObject>("getSystemService", context.GetStatic<string>("ALARM_SERVICE"));
        using var alarmKinds = new PlatformClass("android.app.AlarmManager");
        using var system = new PlatformClass("java.lang.System");
        // RTC alarms count in wall clock milliseconds, as currentTimeMillis does, so this one is
        // due at once. It must be set before the exit below.
        alarms.Call("set", alarmKinds.GetStatic<int>("RTC"), system.CallStatic<long>("currentTimeMillis"), start);
        system.CallStatic("exit", 0);
    }
}
