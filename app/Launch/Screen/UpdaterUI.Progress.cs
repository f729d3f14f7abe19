partial class UpdaterUI
{
    /// <summary>Share of the way to the target that the bar moves in a frame.</summary>
    const float Approach = 0.5f;

    float progress_;
    float targetProgress_;
    bool infoActive_;

    /// <param name="progressValue">From 0 to 1; other values leave the bar where it is.</param>
    public static void ShowProgressBar(bool show, string progressDesc, float progressValue, string tipsMsg)
    {
        if (instance_)
            instance_!.showProgress(show, progressDesc, progressValue, tipsMsg);
    }

    void showProgress(bool show, string description, float value, string tips)
    {
        if (show && !infoActive_ && slider_)
            slider_!.Value = 0;
        infoActive_ = show;
        sliderRoot_?.SetActive(show);
        if (!show)
            return;
        if (value is >= 0 and <= 1)
            targetProgress_ = value;
        SetText(sliderTipsInfo_, tips);
        SetText(sliderDescInfo_, description);
    }

    void moveProgress()
    {
        if (!infoActive_)
            return;
        // A lower target belongs to the next stage.
        if (progress_ > targetProgress_)
            progress_ = 0;
        progress_ += (targetProgress_ - progress_) * Approach;
        if (slider_)
            slider_!.Value = progress_;
    }
}
