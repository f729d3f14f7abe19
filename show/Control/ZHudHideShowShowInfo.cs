/*
 * Switches the host's title for the length of the show.
 */
namespace Orvex.ZGame;

/// <summary>The name above the host.</summary>
public sealed class ZHudHideShowShowInfo : ZShowInfo<ZHudHideShowShowInfo, HudHideShowData>
{
    bool IsHiding => !Data.Share.IsCloseOrOpenHud;

    protected override void OnShow() => Hide(IsHiding);

    /// <summary>
    /// If FindOther returns another show, that one decides whether the title stays hidden; with
    /// none it is shown again.
    /// </summary>
    protected override void OnStop() => Hide(FindOther()?.IsHiding == true);

    void Hide(bool isHidden) => HudUtility.SetHudSwitchValue(Host!.Model, EAttrModelType.EHudTitleSwitchMask, EHudVisibleSource.ESelfCtrl, isHidden);
}
