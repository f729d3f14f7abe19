/*
 * Tracks how long and how often a skill slot is pressed, with separate figures per stage.
 */
namespace Orvex.ZGame;

public struct SkillSlotComponent
{
    public float PressTimeOnce;
    public float PressTimeEveryStage;
    public int ClickCountAllSkill;
    public int ClickCountEveryStage;
}
