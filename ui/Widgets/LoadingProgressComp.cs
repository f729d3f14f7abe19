using Orvex.ZGame;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>The bar of the loading screen. It goes on evenly, however scenes report their progress.</summary>
public sealed class LoadingProgressComp : VeltBehaviour
{
    const float LERP_DURATION = 1, Near = 0.01f;

    // Every bar shows the same, also one that is opened on the way.
    static float reached_, shown_;

    [SerializeField] ZSdftText? progressText_ = null;
    [SerializeField] Image? progressImage_ = null;

    readonly ZEventHandler<float> onProgressValueChanged_;

    public LoadingProgressComp() => onProgressValueChanged_ = new(OnChanged);

    protected override void Awake()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UpdateLoadingProgress, onProgressValueChanged_);
        // A new change has begun before its bar was there.
        if (shown_ == 1)
            reached_ = shown_ = 0;
    }

    protected override void Update()
    {
        if (!SceneSwitchController.Instance.IsShowLoadingUI)
            return;
        shown_ += (reached_ - shown_) * Math.Clamp(Time.DeltaTime / LERP_DURATION, 0, 1);
        Show();
    }

    protected override void OnDestroy()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.UpdateLoadingProgress, onProgressValueChanged_);
    }

    /// <summary>Both ends are shown at once.</summary>
    void OnChanged(float progress)
    {
        var end = MathF.Round(progress);
        if (end is not (0 or 1) || MathF.Abs(progress - end) >= Near)
        {
            reached_ = Math.Clamp(progress, 0, 1);
            return;
        }
        reached_ = shown_ = end;
        Show();
    }

    void Show()
    {
        if (progressImage_ != null)
            progressImage_.FillAmount = shown_;
        if (progressText_ != null)
            progressText_.text = shown_.ToString("P0");
    }
}
