/*
 * Gives static access to the input system: players by id, connected devices, the last active
 * controller and default mappings. IsReady tells callers whether the system can be used yet.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public static class InputixDevices
{
    public static bool IsReady => throw null!;
    public static Player GetPlayer(int id) => throw null!;
    public static IReadOnlyList<Player> Players => throw null!;
    public static Keyboard Keyboard => throw null!;
    public static Mouse Mouse => throw null!;
    public static IReadOnlyList<Joystick> Joysticks => throw null!;
    public static Controller LastActive => throw null!;
    public static bool AnyButton() => throw null!;
    public static Mapping Mapping => throw null!;
    public static void AutoAssignJoysticks() => throw null!;
}
