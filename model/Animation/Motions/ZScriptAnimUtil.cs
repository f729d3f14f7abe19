using VeltEngine;
using VeltEngine.Motween;

namespace Orvex.ZGame;

/// <summary>Where something is on its way.</summary>
public static class ZScriptAnimUtil
{
    public static Vector3 SampleAnim(Vector3 startPos, Vector3 endPos, float time, float elapsedTime, EaseKind curveEase, KeyframeCurve? curveManual) =>
        SampleAnim(startPos, endPos, time <= 0 ? 1 : Math.Clamp(elapsedTime / time, 0, 1), curveEase, curveManual);

    /// <param name="curveManual">counts without an ease; neither is a straight way</param>
    public static Vector3 SampleAnim(Vector3 startPos, Vector3 endPos, float normalizedTime, EaseKind curveEase, KeyframeCurve? curveManual) =>
        startPos + (endPos - startPos) * (curveEase != 0 ? Eases.Evaluate(curveEase, normalizedTime, 1, 0, 0) : curveManual is { Length: > 0 } ? curveManual.Evaluate(normalizedTime) : normalizedTime);
}
