/*
 * True when the player's warehouse number is above 0; without a player the comparison with null is
 * false.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowEvaluatorHasWarehouse
{
    public override bool Execute() => ZEntityMgr.Instance.PlayerEnt?.GetAttr<long>(EAttrLocalType.EWarehouseId) > 0;
}
