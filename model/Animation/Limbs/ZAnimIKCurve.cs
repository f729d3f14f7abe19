using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How firmly feet stand and hands hold in the course of a move.</summary>
public sealed class ZAnimIKCurve : DataAsset
{
    public KeyframeCurve? leftFootIK, rightFootIK, leftHandIK, rightHandIK;
}
