using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;

namespace Orvex.ZGame;

/// <summary>Keeps the screen covered until the stories have begun that it was covered for.</summary>
public sealed class WaitFadeManager : ZSingleton<WaitFadeManager>, ILifecycle, IUpdate
{
    /// <summary>Seconds after which a story that doesn't come leaves nobody in the dark.</summary>
    internal const float Patience = 10;

    /// <summary>What is waited for, and until when at most.</summary>
    readonly Dictionary<(BlackMaskType Kind, int Id), float> waits = [];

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
            waits[(maskType, 0)] = Time.RealtimeSinceStartup + Patience;
        else if (maskType != BlackMaskType.None && waitId > 0)
            waits.TryAdd((maskType, waitId), Time.RealtimeSinceStartup + Patience);
    }

    public void Update(float deltaTime)
    {
        foreach (var (wait, end) in waits)
            if (Time.RealtimeSinceStartup > end || IsRunning(wait.Kind, wait.Id))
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
        End((BlackMaskType.WaitForAny, 0));
        End((kind, id));
    }

    void End((BlackMaskType, int) wait)
    {
        if (waits.Remove(wait) && !IsWaiting)
            CallLuaBridge.SetBlackMaskOut();
    }
}
