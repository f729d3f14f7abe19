/*
 * Compares the player's gender attribute with the wanted one; without a player, null equals no
 * number and the answer is false.
 */
using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

public partial class EPFlowEvaluatorPlayerGender
{
    public override bool Execute() => ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrGender) == (int)playerGenderRes!.gender;
}
