using DAraz.Pool;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Has flows read that will be played later.</summary>
public partial class EPFlowActionPreloadEPFlows
{
    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var id in res?.epflowIdList ?? [])
            Load(id).Forget();
        SetToFinish();
    }

    static async VeltTask Load(int id)
    {
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        (data.Id, data.IsPreload) = (id, true);
        try
        {
            await EPFlowManager.Instance.LoadFlow(data, null);
        }
        finally
        {
            data.Recycle();
        }
    }
}
