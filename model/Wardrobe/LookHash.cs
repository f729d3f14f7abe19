/*
 * Folds colours and face settings into a running hash, so the order of the calls changes the
 * result.
 */
namespace Orvex.ZGame;

/// <summary>Numbers for looks, which scripts keep pictures under.</summary>
static class LookHash
{
    const uint Factor = 1025;
    const float Precision = 1000;

    public static uint Add(uint hash, Vector3 color) => unchecked(((hash * Factor + Whole(color.X)) * Factor + Whole(color.Y)) * Factor + Whole(color.Z));

    public static uint Add(uint hash, in ModelFaceHandleData data)
    {
        hash = unchecked(hash * 33 + (data.OpenFlip ? 1u : 0));
        for (var i = 0; i < 4; i++)
            hash = unchecked(hash * 33 + (uint)(int)data.Param[i]);
        return hash;
    }

    /// <summary>
    /// Keeps three decimals and cuts off the rest: 0.5 becomes 500, 0.0004 becomes 0.
    /// </summary>
    static uint Whole(float value) => unchecked((uint)(int)(value * Precision));
}
