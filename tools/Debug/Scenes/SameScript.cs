using DAraz;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.Development;

/// <summary>Runs flows beside each other and tells them of a skill every few seconds.</summary>
public sealed class SameScript : VeltBehaviour
{
    const float EventInterval = 5;

    float elaspedTime;
    /// <summary>With an empty place for each file that gave none.</summary>
    readonly List<QJXEPFlow?> runningFlows = [];

    [SerializeField] public List<string> flowPaths = [];

    public IReadOnlyList<QJXEPFlow?> Running => runningFlows;

    protected override void OnEnable()
    {
        EPFlowCacheMgr.Instance.Reset();
        foreach (var path in flowPaths)
            if (!string.IsNullOrEmpty(path))
                Play(path).Forget();
    }

    async VeltTask Play(string path)
    {
        var place = runningFlows.Count;
        runningFlows.Add(null);
        if (await EPFlowCacheMgr.Instance.CreateFlowAsync(path, ZCancelSource.NeverCancelToken) is not QJXEPFlow flow)
            return;
        if (!this)
        {
            EPFlowCacheMgr.Instance.FreeFlow(flow);
            return;
        }
        runningFlows[place] = flow;
        flow.Play(true);
    }

    /// <summary>The time is that of all together, so each flow in turn hears of a skill.</summary>
    protected override void Update()
    {
        foreach (var flow in runningFlows)
        {
            flow?.Update(Time.DeltaTime);
            if ((elaspedTime += Time.DeltaTime) <= EventInterval)
                continue;
            elaspedTime = 0;
            var cast = EPFlowCacheMgr.Instance.Alloc<EPFlowEvent>();
            cast.eventType = EPFlowEventType.SkillCast;
            flow?.OnEvent(cast, true);
            EPFlowCacheMgr.Instance.Free(cast);
        }
    }

    protected override void OnDestroy()
    {
        foreach (var flow in runningFlows)
            if (flow != null)
            {
                flow.Stop();
                EPFlowCacheMgr.Instance.FreeFlow(flow);
            }
        runningFlows.Clear();
    }
}
