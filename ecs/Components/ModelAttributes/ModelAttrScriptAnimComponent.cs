/*
 * Describes a scripted motion between two positions over a set time, shaped by an ease kind or
 * manual curve.
 */
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrScriptAnimComponent
{
    public Vector3 StartPos;
    public Vector3 EndPos;
    public float Time;
    public EaseKind CurveEase;
    /// <summary>
    /// Null when no manual curve is supplied.
    /// </summary>
    public KeyframeCurve? CurveManual;

    /// <summary>-1 while no motion runs.</summary>
    public float ElapsedTime;
    public Vector3 CurPos;
}
