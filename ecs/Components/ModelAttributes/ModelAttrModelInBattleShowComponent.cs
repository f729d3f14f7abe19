/*
 * Flags whether the model shows in battle; the sync kinds are combined as bit flags.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged(Order = 1)]
[AttrSync((int)(EAttrSyncType.ERideModel | EAttrSyncType.EResonanceModel | EAttrSyncType.EShapeShiftModel))]
public struct ModelAttrModelInBattleShowComponent
{
    public bool Value;
}
