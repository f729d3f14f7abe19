/*
 * Keeps the skill show state as an unsigned integer, without notification.
 */
namespace Orvex.ZGame;

public struct AttrSkillShowStateComponent : IAttrComponent<uint>
{
    public uint Value { get; set; }
}
