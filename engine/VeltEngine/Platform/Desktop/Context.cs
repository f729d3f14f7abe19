/*
 * Supplies the service name with which Activity.getSystemService compares.
 */
namespace VeltEngine.Platform.Desktop;

static class Context
{
    public const string ALARM_SERVICE = "alarm";
}
