using Orvex.ZGame.EPFlowGraph;

namespace Orvex.ZGame;

/// <summary>Keeps the screen covered until the stories have begun that it was covered for.</summary>
public sealed class WaitFadeManager : ZSingleton<WaitFadeManager>, ILifecycle, IUpdate
{
    /// <summary>Seconds after which a story that doesn't come leaves nobody in the dark.</summary>
    internal const float Patience = 10;

    /// <summary>What is waited for, and until when at most.</summary>
    readonly Dictionary<(BlackMaskType Kind, int Id), float> waits = [];

    public bool IsWaiting => waits.Count > 0;

    public void Init() => EPFlowManager.Instance.OnEPFlowPlay += OnFlowPlay;

    public void UnInit()
    {
        EPFlowManager.Instance.OnEPFlowPlay -= OnFlowPlay;
        waits.Clear();
    }

    /// <param name="waitId">of the story; any will do for <see cref="BlackMaskType.WaitForAny"/></param>
    public void SetFadeOutCondition(BlackMaskType maskType, int waitId)
    {
        if (maskType == BlackMaskType.WaitForAny)
            waits[(maskType, 0)] = Time.RealtimeSinceStartup + Patience;
        else if (maskType != BlackMaskType.None && waitId > 0)
            waits.TryAdd((maskType, waitId), Time.RealtimeSinceStartup + Patience);
    }

    public void Update(float deltaTime)
    {
        foreach (var (wait, end) in waits)
            if (Time.RealtimeSinceStartup > end || wait.Kind == BlackMaskType.WaitForEPFlow && EPFlowManager.Instance.IsRunning(wait.Id))
                End(wait);
    }

    /// <summary>Some are over before anybody could look whether they run.</summary>
    void OnFlowPlay(int id)
    {
        End((BlackMaskType.WaitForAny, 0));
        End((BlackMaskType.WaitForEPFlow, id));
    }

    void End((BlackMaskType, int) wait)
    {
        if (waits.Remove(wait) && !IsWaiting)
            CallLuaBridge.SetBlackMaskOut();
    }
}
