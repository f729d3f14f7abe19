/*
 * Compares the player's count of the vigour item, whose id comes from the global item settings,
 * with the first parameter.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Has enough of the vigour that crafts take.</summary>
[RegisterService]
public sealed class LifeProGlobalVitality(IItemDataService items) : ZCondition(EGlobalConditionType.GlobalConditionTypeInteractionCraftEnergy, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        items.TryGetItemCountByConfigID(ZGlobalMgr<SystemItem>.Instance.VigourItemId) >= parameters[0];

    /// <summary>
    /// The cast makes the value go into the Lua table as a long.
    /// </summary>
    protected override LuaTable? TipsOf(ConditionParameters parameters) => Tips("val", (long)parameters[0]);
}
