namespace Orvex.ZGame;

/// <summary>Feet that glow.</summary>
public sealed class ZFootLightShowInfo : ZShowInfo<ZFootLightShowInfo, FootLightData>
{
    bool lastOpenFlag_, lastBreathFlag_;
    float lastPower_, lastHeight_;

    protected override void OnShow()
    {
        // Feet that glow already go back to how they were before all that.
        if (FindOther() is { } other)
            (lastOpenFlag_, lastPower_, lastHeight_, lastBreathFlag_) = (other.lastOpenFlag_, other.lastPower_, other.lastHeight_, other.lastBreathFlag_);
        else if (Host!.GetAttr<ModelRunningMatData>(EAttrModelType.EModelRunningMatBrightness) is { } last)
            (lastOpenFlag_, lastPower_, lastHeight_, lastBreathFlag_) = (last.IsOpen, last.Brightness, last.BrightHeight, last.IsOpenBreath);
        Glow();
    }

    protected override void OnStop()
    {
        if (FindOther() is { } other)
            other.Glow();
        else
            Light(lastOpenFlag_, lastPower_, lastHeight_, lastBreathFlag_);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (lastOpenFlag_, lastPower_, lastHeight_, lastBreathFlag_) = (false, 0, 0, false);
    }

    void Glow() => Light(true, Data.Share.Power, Data.Share.Height, Data.Share.IsBreath);

    void Light(bool isOn, float power, float height, bool isBreathing) =>
        Host!.SetAttr(EAttrModelType.EModelRunningMatBrightness, ModelRunningMatData.Rent(isOn, power, height, isBreathing));
}
