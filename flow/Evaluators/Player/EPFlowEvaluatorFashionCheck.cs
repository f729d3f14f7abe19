using Orvex.ZGame;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Whether one of two sets of clothes is worn completely, the male or the female one, whoever wears it.</summary>
public partial class EPFlowEvaluatorFashionCheck
{
    public override bool Execute()
    {
        if (ZEntityMgr.Instance.PlayerEnt?.GetAttr<FashionData?>(EAttrType.AttrFashionData) is not { } fashion)
            return false;
        var (male, female) = (fashionCheckRes!.maleFashionIds ?? [], fashionCheckRes.femaleFashionIds ?? []);
        return fashion.FashionInfos.Count == 0 ? male.Count + female.Count == 0 : IsWorn(male) || IsWorn(female);

        bool IsWorn(List<int> set) => set.TrueForAll(id => fashion.FashionInfos.Any(worn => worn.FashionId == id));
    }
}
