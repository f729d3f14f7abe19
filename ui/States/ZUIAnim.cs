using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>Plays named states of the animator on its object, which is switched on only for that.</summary>
public sealed class ZUIAnim : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZUIAnim";
    public const string SHORT_NAME = "anim";

    [SerializeField] Animator? animator_;

    bool initDirty_;

    /// <summary>Number of the latest play: only that one touches the animator when its time is up.</summary>
    int play_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        SetAnimatorEnabled(false);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll() => Stop();

    /// <summary>The object keeps the last pose of the state.</summary>
    public void PlayOnce(string stateName, int layer = 0) => Play(stateName, ZCancelSource.NeverCancelToken, null, layer).Forget();

    /// <inheritdoc cref="PlayOnce"/>
    /// <param name="time">In seconds; the state goes on for good when it is negative.</param>
    public void PlayByTime(string stateName, float time) => Play(stateName, ZCancelSource.NeverCancelToken, time, 0).Forget();

    public void PlayLoop(string stateName)
    {
        if (!validState(stateName, 0))
            return;
        play_++;
        animator_!.Enabled = true;
        animator_.Play(stateName);
        animator_.Update(0);
    }

    /// <summary>The object stays as it is.</summary>
    public void Stop()
    {
        play_++;
        if (animator_)
            animator_!.StopPlayback();
        SetAnimatorEnabled(false);
    }

    public void SetAnimatorSpeed(float speed)
    {
        if (animator_)
            animator_!.Speed = speed;
    }

    public void SetAnimatorEnabled(bool isEnabled)
    {
        if (animator_)
            animator_!.Enabled = isEnabled;
    }

    /// <summary>Shows the state as it is at a part of its time.</summary>
    public void ResetAniState(string stateName, float normalizedTime)
    {
        play_++;
        if (validState(stateName, 0))
            Pose(stateName, 0, normalizedTime);
        SetAnimatorEnabled(false);
    }

    /// <param name="onPlayEnd">Follows at once when there is no such state.</param>
    /// <param name="onException">Hears of a cancellation too.</param>
    public void CoroPlayOnce(string aniName, uint cancelToken, Action? onPlayEnd, Action<Exception>? onException) =>
        CoroPlayOnce(aniName, cancelToken, 0, onPlayEnd, onException);

    /// <inheritdoc cref="CoroPlayOnce(string, uint, Action, Action{Exception})"/>
    public void CoroPlayOnce(string aniName, uint cancelToken, int layer, Action? onPlayEnd, Action<Exception>? onException) =>
        Play(aniName, cancelToken, null, layer).Deliver(onPlayEnd, onException);

    /// <inheritdoc cref="CoroPlayOnce(string, uint, Action, Action{Exception})"/>
    public void CoroPlayByTime(string aniName, uint cancelToken, float time, Action? onPlayEnd, Action<Exception>? onException) =>
        Play(aniName, cancelToken, time, 0).Deliver(onPlayEnd, onException);

    public bool validState(string stateName, int layerIndex)
    {
        if (!animator_ || !IsActiveAndEnabled || string.IsNullOrEmpty(stateName))
            return false;
        if (animator_!.HasState(layerIndex, Animator.HashOf(stateName)))
            return true;
        ZDebug.LogError($"[UIAnim] has no state {stateName} Path is {ZTransformUtility.GetHierarchyPath(Transform)}");
        return false;
    }

    protected override void Awake()
    {
        animator_ = animator_ ? animator_ : GetComponent<Animator>();
        Init();
    }

    protected override void OnDestroy() => UnInit();

    /// <param name="time">Without one, as long as the state lasts.</param>
    async VeltTask Play(string stateName, uint cancelToken, float? time, int layer)
    {
        if (!validState(stateName, layer))
        {
            ZCancelSource.ReleaseToken(cancelToken);
            return;
        }
        var play = ++play_;
        Pose(stateName, layer, 0);
        var state = animator_!.GetCurrentState(layer);
        if (!state.IsName(stateName) || time < 0)
        {
            ZCancelSource.ReleaseToken(cancelToken);
            return;
        }
        await ZTaskUtils.Delay(time ?? state.Length, cancelToken);
        if (play != play_ || !initDirty_ || !animator_)
            return;
        Pose(stateName, layer, 1);
        SetAnimatorEnabled(false);
    }

    void Pose(string stateName, int layer, float normalizedTime)
    {
        animator_!.Enabled = true;
        animator_.Play(stateName, layer, normalizedTime);
        animator_.Update(0);
    }
}
