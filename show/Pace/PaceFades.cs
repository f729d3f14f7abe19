using VeltEngine;

namespace Orvex.ZGame;

static class PaceFades
{
    /// <summary>From 1 to a speed and back within so many seconds. Time never runs backwards.</summary>
    public static float At(float time, float length, float speed, float fadeIn, float fadeOut)
    {
        if (time > length)
            return 1;
        var part = time <= length - fadeOut ? Mathf.Approximately(fadeIn, 0) ? 1 : MathF.Min(time / fadeIn, 1) : Mathf.Approximately(fadeOut, 0) ? 1 : (length - time) / fadeOut;
        return MathF.Max(0, 1 + (speed - 1) * part);
    }
}
