/*
 * Static random-number surface, so its state belongs to the whole process and not to one caller.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class EngineRandom   // Random and Console stay System's
{
    public static void InitState(int seed) => throw null!;
    public static RandomState State { get; set; }
    public static float Value => throw null!;
    /// <summary>
    /// Two ints bind here, while a float in either position selects the float overload.
    /// </summary>
    public static int Range(int min, int max) => throw null!;
    public static float Range(float min, float max) => throw null!;
}
