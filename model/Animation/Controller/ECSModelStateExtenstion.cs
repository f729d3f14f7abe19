using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>The numbers by which templates of crowd bodies know states.</summary>
public static class ECSModelStateExtenstion
{
    public const uint UPPER_MASK = 0x8000, ADDITIVFE_MASK = 0xC000;

    const int IndexShift = 16;

    /// <param name="index">0 for the state itself, above for those that may take its place</param>
    public static uint ToStateHash(this EAnimBase state, uint index = 0) => (uint)state + (index << IndexShift);

    /// <inheritdoc cref="ToStateHash(EAnimBase, uint)"/>
    public static uint ToStateHash(this EAnimUpper state, uint index = 0) => ((uint)state | UPPER_MASK) + (index << IndexShift);

    /// <inheritdoc cref="ToStateHash(EAnimBase, uint)"/>
    public static uint ToStateHash(this EAnimAddi state, uint index = 0) => ((uint)state | ADDITIVFE_MASK) + (index << IndexShift);
}
