namespace Orvex.ZGame;

/// <summary>The name above the host.</summary>
public sealed class ZHudHideShowShowInfo : ZShowInfo<ZHudHideShowShowInfo, HudHideShowData>
{
    protected override void OnShow() => Hide(!Data.Share.IsCloseOrOpenHud);

    protected override void OnStop() => Hide(false);

    void Hide(bool isHidden) => HudUtility.SetHudSwitchValue(Host!.Model, EAttrModelType.EHudTitleSwitchMask, EHudVisibleSource.ESelfCtrl, isHidden);
}
