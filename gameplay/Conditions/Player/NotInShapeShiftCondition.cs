/*
 * Met while the player is not shape-shifted; a missing player fails instead of passing as not
 * shifted.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class NotInShapeShiftCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeNotInShapeShift, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player is { } player && !player.GetIsInShapeShift();
}
