using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Whether the player may float in the air.</summary>
public partial class EPFlowEvaluatorCanFlow
{
    public override bool Execute() => ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrCanFlow) > 0;
}
