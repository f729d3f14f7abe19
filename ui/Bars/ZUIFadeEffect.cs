using VeltEngine.Lua;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Fades a part of a view in, out, or in and then out.</summary>
public sealed class ZUIFadeEffect : VeltBehaviour
{
    /// <summary>Seconds for each way.</summary>
    [SerializeField] float defaultFadeTime_ = 0.6f;
    [SerializeField] KeyframeCurve animationFadeBlackCurve_ = KeyframeCurve.EaseInOut(0, 0, 1, 1);
    [SerializeField] KeyframeCurve animationFadeOutCurve_ = KeyframeCurve.EaseInOut(0, 0, 1, 1);
    [SerializeField] CanvasGroup? controlGroup_;

    LuaFunction? fadeFunc_;
    ZUIFadeType currentFadeType_;
    float startPlayTimeFlag_;
    bool isPlaying_, midPlaying_;

    /// <summary>How the part was before the first fade.</summary>
    (float Alpha, bool IsShown)? authored;

    public bool IsTwoStage => currentFadeType_ == ZUIFadeType.FadeBlackToOut;

    /// <param name="func">Called once: at the end, or between both ways, when the part is fully there.</param>
    public void PlayFade(ZUIFadeType fadeType, LuaFunction? func)
    {
        if (!controlGroup_)
        {
            ZDebug.LogError("[ZUIFadeEffect] controlGroup_ is null.");
            func?.Call();
            return;
        }
        (currentFadeType_, startPlayTimeFlag_, isPlaying_, midPlaying_) = (fadeType, Time.RealtimeSinceStartup, true, fadeType == ZUIFadeType.FadeBlackToOut);
        authored ??= (controlGroup_!.Alpha, controlGroup_.Scenode.ActiveSelf);
        controlGroup_!.Scenode.SetActive(true);
        controlGroup_.Alpha = fadeType == ZUIFadeType.FadeOut ? 1 : 0;
        if (func == null)
            return;
        fadeFunc_?.Dispose();
        fadeFunc_ = (LuaFunction)func.AddReference();
    }

    protected override void Update()
    {
        if (!isPlaying_ || !controlGroup_)
            return;
        var time = Time.RealtimeSinceStartup - startPlayTimeFlag_;
        var ways = time / defaultFadeTime_;
        if (currentFadeType_ == ZUIFadeType.FadeBlack || IsTwoStage && ways < 1)
            controlGroup_!.Alpha = animationFadeBlackCurve_.Evaluate(Mathf.Clamp01(ways));
        else
            controlGroup_!.Alpha = animationFadeOutCurve_.Evaluate(1 - Mathf.Clamp01(IsTwoStage ? ways - 1 : ways));
        if (midPlaying_ && ways is >= 1 and < 2)
        {
            midPlaying_ = false;
            Tell();
        }
        else if (ways >= (IsTwoStage ? 2 : 1))
        {
            EndFade();
        }
    }

    /// <summary>A view that is put away ends its fade, and tells nobody.</summary>
    protected override void OnTransformParentChanged()
    {
        if (authored is not { } before || !ZResLoader.Instance.CheckInPool(Scenode))
            return;
        (authored, isPlaying_) = (null, false);
        OnDestroy();
        if (!controlGroup_)
            return;
        controlGroup_!.Alpha = before.Alpha;
        // The view itself rests until it is taken out.
        if (controlGroup_.Transform.Parent)
            controlGroup_.Scenode.SetActive(before.IsShown);
    }

    protected override void OnDestroy()
    {
        fadeFunc_?.Dispose();
        fadeFunc_ = null;
    }

    void EndFade()
    {
        isPlaying_ = false;
        if (currentFadeType_ != ZUIFadeType.FadeBlack)
            controlGroup_!.Scenode.SetActive(false);
        Tell();
    }

    /// <summary>The listener may start the next fade with one of its own.</summary>
    void Tell()
    {
        using var func = fadeFunc_;
        fadeFunc_ = null;
        func?.Call();
    }
}
