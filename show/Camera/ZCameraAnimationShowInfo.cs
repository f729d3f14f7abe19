/*
 * Gives a big skill its camera and clears the picture around it. OnShow registers a hold on the
 * host, clears the picture and starts the camera; OnStop releases that hold and undoes the same
 * steps. The camera ends and the world comes back only when Release reports that the last holder
 * has gone.
 */
using Orvex.Hud;
using Orvex.Core;
using Halvor.Rendering;

namespace Orvex.ZGame;

/// <summary>A great skill has the whole picture for itself: no screens, no land, no keys.</summary>
public sealed class ZCameraAnimationShowInfo : ZShowInfo<ZCameraAnimationShowInfo, CameraAnimationData>
{
    const ulong AllInput = uint.MaxValue;

    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZCameraAnimationShowInfo));
        Clear(true);
        CameraManager.Instance.StartBigSkillCamera(ShowId);
    }

    protected override void OnStop()
    {
        var isLast = ShowHolders.Release(Host!, typeof(ZCameraAnimationShowInfo));
        try
        {
            if (isLast)
                CameraManager.Instance.EndBigSkillCamera();
        }
        finally
        {
            // Whatever became of the camera, the player gets his game back.
            Clear(false, isLast);
        }
    }

    void Clear(bool isCleared, bool isLast = true)
    {
        ZIgnoreMgr.Instance.SetInputIgnore(AllInput, isCleared, EIgnoreMaskSource.EBigSkill, ShowId);
        IScreens.Current?.SetLayersIgnore(null, isCleared, EIgnoreMaskSource.EBigSkill);
        // Input and layers are given back by each show that stops, but the switches below are
        // common to the whole picture, so they wait for the last holder.
        if (!isLast)
            return;
        HudMgr.Instance.SetHudSwitch(!isCleared, EHudAvailableSource.ECamera);
        GlobalParameters.IgnoreCullingSometimes = ZVegetationMgr.Instance.ForceInvisible = isCleared;
        ZTerrainGpuComputePass.Instance?.ForceInvisible = isCleared;
        ZSkyBoxPass.Instance?.ForceInvisible = isCleared;
    }
}
