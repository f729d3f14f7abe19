/*
 * Moves running cooldowns on and tells their handlers. Both styles compute Progress from the time
 * passed, not by adding up frames, and leave finished records for CDComp to remove in the same
 * Update.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Reports once, at the end.</summary>
public sealed class CDStyleNormal(CDCallbackMgr? callbackMgr) : CDAction(callbackMgr)
{
    protected override bool checkType(CDData data) => data.CdType == ESkillCDType.ESkillCDNormal;

    public override void DoAction()
    {
        for (var i = 0; i < datas_.Count; i++)
        {
            var data = datas_[i];
            // A length of 0 or less is finished at once, which also avoids dividing by it.
            data.Progress = data.CdRealLen <= 0 ? 1 : data.ProgressOf(data.CdRealLen);
            if (data.Progress < 1)
                continue;
            data.CdCurLayer = 1;
            DispatchCDCallback(data.Key, data);
        }
    }
}

/// <summary>Reports each use that has come back, and at the beginning those that are there.</summary>
public sealed class CDStyleCharged(CDCallbackMgr? callbackMgr) : CDAction(callbackMgr)
{
    protected override bool checkType(CDData data) => data.CdType == ESkillCDType.ESkillCDCharge;

    public override void DoAction()
    {
        for (var i = 0; i < datas_.Count; i++)
        {
            var data = datas_[i];
            data.Progress = data.CdRealLen <= 0 ? 1 : data.ProgressOf(data.CdRealLen * data.CdMaxLayer);
            // With 3 uses of 10 seconds, begun from nothing, 25 seconds give a progress of 0.83
            // and so 2 whole uses.
            var layer = data.CdRealLen <= 0 ? data.CdMaxLayer : (int)MathF.Floor(data.Progress / (1f / data.CdMaxLayer));
            // CdCurLayer starts at -1, so even 0 uses are reported the first time.
            if (layer <= data.CdCurLayer && data.CdRealLen > 0)
                continue;
            data.CdCurLayer = layer;
            DispatchCDCallback(data.Key, data);
        }
    }
}
