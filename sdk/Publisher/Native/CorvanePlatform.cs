/*
 * Asks the engine which system runs; on desktops both checks are false.
 */
using VeltEngine;

namespace COM.Corvane.SDK;

static class CorvanePlatform
{
    public static bool IsAndroid() => Application.Platform == PlatformKind.Android;
    public static bool IsIOS() => Application.Platform == PlatformKind.IPhone;
}
