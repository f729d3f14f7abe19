/*
 * Holds the skill's show state as one uint, apart from its logic state.
 */
namespace Orvex.ZGame;

public struct LocalAttrSkillShowStateComponent
{
    public uint Value;
}
