/*
 * Gathers the look-at settings of a model: switches, speeds for weight and position with separate
 * end values, eye angle limits, and weights for body, head and eyes.
 */
namespace Orvex.ZGame;

public struct ModelAttrLookAtDataComponent
{
    public bool Enable;
    public bool HeadClose;
    public bool EyeOpen;
    public float WeightSpeed;
    public float WeightSpeedEnd;
    public float PosSpeed;
    public float PosSpeedEnd;
    public float EyeMaxYawAngle;
    public float EyeMaxPitchAngle;
    public bool IgnoreOverLimitPoint;
    public bool GlobalMode;
    public float GlobalModeHeadRate;
    public float Weight;
    public float BodyWeight;
    public float HeadWeight;
    public float EyesWeight;
    public float ClampWeight;
}
