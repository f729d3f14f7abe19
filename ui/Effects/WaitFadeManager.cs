using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;

namespace Orvex.ZGame;

/// <summary>Keeps the screen covered until the stories have begun that it was covered for.</summary>
public sealed class WaitFadeManager : ZSingleton<WaitFadeManager>, ILifecycle, IUpdate
{
    /// <summary>Seconds after which a story that doesn't come leaves nobody in the dark.</summary>
    internal const float Patience = 10;

    /// <summary>What is waited for, and until when at most.</summary>
    readonly Dictionary<WaitInfo, float> waits = [];

    /// <summary>A story. One of another kind may have the same <see cref="Id"/>.</summary>
    public readonly record struct WaitInfo(BlackMaskType MaskType, int WaitId)
    {
        public long Id => WaitId << (int)MaskType;
    }

    public bool IsWaiting => waits.Count > 0;

    public void Init()
    {
        EPFlowManager.Instance.OnEPFlowPlay += OnFlowPlay;
        CutsceneManager.Instance.OnCutscenePlay += OnCutscenePlay;
    }

    public void UnInit()
    {
        EPFlowManager.Instance.OnEPFlowPlay -= OnFlowPlay;
        CutsceneManager.Instance.OnCutscenePlay -= OnCutscenePlay;
        waits.Clear();
    }

    /// <param name="waitId">of the story; any will do for <see cref="BlackMaskType.WaitForAny"/></param>
    public void SetFadeOutCondition(BlackMaskType maskType, int waitId)
    {
        if (maskType == BlackMaskType.WaitForAny)
            waits[new(maskType, 0)] = Time.RealtimeSinceStartup + Patience;
        else if (maskType != BlackMaskType.None && waitId > 0)
            waits.TryAdd(new(maskType, waitId), Time.RealtimeSinceStartup + Patience);
    }

    public void Update(float deltaTime)
    {
        foreach (var (wait, end) in waits)
            if (Time.RealtimeSinceStartup > end || IsRunning(wait.MaskType, wait.WaitId))
                End(wait);
    }

    static bool IsRunning(BlackMaskType kind, int id) => kind switch
    {
        BlackMaskType.WaitForEPFlow => EPFlowManager.Instance.IsRunning(id),
        BlackMaskType.WaitForCutscerne => CutsceneManager.Instance.IsRunning(id),
        _ => false,
    };

    // Some are over before anybody could look whether they run.
    void OnFlowPlay(int id) => OnPlay(BlackMaskType.WaitForEPFlow, id);

    void OnCutscenePlay(int id) => OnPlay(BlackMaskType.WaitForCutscerne, id);

    void OnPlay(BlackMaskType kind, int id)
    {
        End(new(BlackMaskType.WaitForAny, 0));
        End(new(kind, id));
    }

    void End(WaitInfo wait)
    {
        if (waits.Remove(wait) && !IsWaiting)
            CallLuaBridge.SetBlackMaskOut();
    }
}
