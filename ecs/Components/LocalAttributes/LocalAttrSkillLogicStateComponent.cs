/*
 * Holds the skill's logic state as one uint, apart from its show state.
 */
namespace Orvex.ZGame;

public struct LocalAttrSkillLogicStateComponent
{
    public uint Value;
}
