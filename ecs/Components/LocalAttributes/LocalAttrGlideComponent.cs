/*
 * Holds the two glide velocities, the rotation angle, the control and dive modes and the fix time.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrGlideComponent
{
    public float VelocityH;
    public float VelocityV;
    public float RotAngle;
    public EGlideCtrlMode CtrlMode;
    public EGlideDiveMode DiveMode;
    public float FixTime;
}
