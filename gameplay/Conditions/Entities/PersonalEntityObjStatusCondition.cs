/*
 * Compares the stored state with the third number; without stored data it is not met, even for
 * "unequal".
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The state that the server keeps of an object, compared as the last number says.</summary>
[RegisterService]
public sealed class PersonalEntityObjStatusCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypePersonalObjectStatus, 3)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (!ServerStateEntityMgr.Instance.TryGetServerStateData(ZEntity.EntIdToUuid(parameters[0], parameters[1]), out var data))
            return false;
        // State 3 against 2 gives a positive order, which meets codes 1, 2 and 5. A missing code
        // means equality.
        var order = data.ObjState.CompareTo(parameters[2]);
        return parameters.GetOr(3, 0) switch
        {
            0 => order == 0,
            1 => order > 0,
            2 => order >= 0,
            3 => order < 0,
            4 => order <= 0,
            5 => order != 0,
            _ => false,
        };
    }
}
