using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The bar of the loading screen. It goes on evenly, however scenes report their progress.</summary>
public sealed class LoadingProgressComp : VeltBehaviour
{
    const float LERP_DURATION = 1;

    static float reached_, shown_;

    [SerializeField] ZSdftText? progressText_ = null;
    [SerializeField] Image? progressImage_ = null;

    readonly ZEventHandler<float> onProgressValueChanged_ = new(OnChanged);

    protected override void Awake() => ZWorld.Instance.RegWorldEvent(EEventLocalType.UpdateLoadingProgress, onProgressValueChanged_);

    protected override void Update()
    {
        if (!SceneSwitchController.Instance.IsShowLoadingUI && reached_ < 1)
            return;
        shown_ += (reached_ - shown_) * Math.Clamp(Time.DeltaTime / LERP_DURATION, 0, 1);
        if (progressImage_ != null)
            progressImage_.FillAmount = shown_;
        if (progressText_ != null)
            progressText_.text = $"{(int)(shown_ * 100)}%";
    }

    protected override void OnDestroy()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.UpdateLoadingProgress, onProgressValueChanged_);
    }

    /// <summary>Both ends are shown at once.</summary>
    static void OnChanged(float progress)
    {
        reached_ = progress;
        if (progress is 0 or 1)
            shown_ = progress;
    }
}
