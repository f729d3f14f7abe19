/*
 * Names the quality levels; Off is zero and so the default.
 */
namespace Halvor.Rendering;

public enum IntelQuality
{
    Off, NativeAntiAliasing, UltraQualityPlus, UltraQuality, Quality, Balanced, Performance, UltraPerformance,
}
