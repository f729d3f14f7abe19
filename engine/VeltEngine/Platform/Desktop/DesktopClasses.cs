namespace VeltEngine.Platform.Desktop;

/// <summary>What a desktop answers in place of a phone. The members keep the names that callers use.</summary>
static class DesktopClasses
{
    public static void Provide()
    {
        // Types are registered, not objects, so PlatformCall.Create makes a new instance for each
        // use. Names must match to the letter, since a name missing from the table makes
        // PlatformBridge.Find throw.
        foreach (var (name, standIn) in new (string, Type)[]
        {
            ("com.halvor.orvex.plugins.Device", typeof(Device)),
            ("com.halvor.orvex.VeltPlayerActivity", typeof(PlayerActivity)),
            ("com.halvor.vexor.Share", typeof(Share)),
            ("com.halvor.vexor.Review", typeof(Review)),
            ("com.halvor.porpex.UpdateHelper", typeof(UpdateHelper)),
            ("com.halvor.porpex.Installer", typeof(Installer)),
            ("android.os.Environment", typeof(Environment)),
            ("android.os.StatFs", typeof(StatFs)),
            ("android.media.MediaScannerConnection", typeof(MediaScanner)),
            ("android.app.PendingIntent", typeof(PendingIntent)),
            ("android.app.AlarmManager", typeof(AlarmManager)),
            ("android.content.Context", typeof(Context)),
            ("java.lang.System", typeof(Runtime)),
        })
            PlatformBridge.Provide(name, standIn);
    }
}
