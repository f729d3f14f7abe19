/*
 * Holds a time factor for skill stages; the default is 0, not 1.
 */
namespace Orvex.ZGame;

public struct LocalAttrSkillStageTimeFactorComponent
{
    public float Value;
}
