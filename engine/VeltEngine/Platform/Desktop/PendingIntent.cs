/*
 * Gives a new empty object whatever is asked; AlarmManager.set takes any object as its intent and
 * does not read it.
 */
namespace VeltEngine.Platform.Desktop;

static class PendingIntent
{
    public static object getActivity(object application, int request, object intent, int flags) => new EmptyObject();
}
