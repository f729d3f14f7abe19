/*
 * Moves the logo through its steps from Update: a delay, a fade in, a filling progress image, and
 * a fade out once the updater reports ENetLogin. The steps advance only while no splash screen is
 * shown. ShowingLogo and HideLogo let other code await the two static flags that the steps set,
 * and HideLogo then destroys the entry's object.
 */
using VeltEngine;
using VeltEngine.UI;

namespace Orvex.Launch;

partial class GameEntry
{
    /// <summary>Shares move towards their ends ever more slowly; this near they are there.</summary>
    const float NearlyAll = 0.95f, NearlyNothing = 0.05f;

    static bool isShowOver_, isHideOver_;

    [SerializeField] Scenode? logoRoot_ = null;
    [SerializeField] CanvasGroup logoCanvasGroup_ = null!;
    [SerializeField] Image logoProcessImage_ = null!;
    [SerializeField] float logoShowSpeed_ = 3;
    [SerializeField] float logoProcessSpeed_ = 1;
    [SerializeField] float logoHideSpeed_ = 3;
    [SerializeField] float LogoDelayShowTime = 1;

    float logoTimeCount_;
    LogoShowStep logoShowStep_;

    /// <summary>Ends when the logo is fully there, or when there is none.</summary>
    public static async VeltTask ShowingLogo()
    {
        // Without an instance, or once it is destroyed, the wait ends at once instead of going on
        // for a flag that nothing would set.
        while (instance_ && !isShowOver_)
            await VeltTask.NextFrame();
    }

    /// <summary>Ends when the logo is gone, and ends the entry.</summary>
    public static async VeltTask HideLogo()
    {
        // This only waits: the fade out is started by onStateChange, not by calling HideLogo.
        while (instance_ && !isHideOver_)
            await VeltTask.NextFrame();
        if (instance_)
            Destroy(instance_!.Scenode);
    }

    void initLogoShow()
    {
        logoCanvasGroup_.Alpha = 0;
        logoProcessImage_.FillAmount = 0;
        logoShowStep_ = LogoShowStep.StartShowLogo;
    }

    void updateLogoState()
    {
        // Frames with a splash screen do not count, so LogoDelayShowTime does not run down behind
        // one.
        logoTimeCount_ += Time.DeltaTime;
        switch (logoShowStep_)
        {
            case LogoShowStep.StartShowLogo: showLogo(); break;
            case LogoShowStep.ShowLogoProcess: showLogoProcess(); break;
            case LogoShowStep.StartHideLogo: hideLogo(); break;
            case LogoShowStep.HideLogoOver: isHideOver_ = true; break;
        }
        // The finished state removes the entry even if nobody awaits HideLogo.
        if (status_ == EGameStatus.EFinish)
            Destroy(Scenode);
    }

    void showLogo()
    {
        if (logoTimeCount_ < LogoDelayShowTime)
            return;
        logoCanvasGroup_.Alpha = Approach(logoCanvasGroup_.Alpha, 1, logoShowSpeed_);
        // Approach covers only a part of the rest in each frame and would creep near the end, so
        // the last 5 % are jumped.
        if (logoCanvasGroup_.Alpha < NearlyAll)
            return;
        logoCanvasGroup_.Alpha = 1;
        logoShowStep_ = LogoShowStep.ShowLogoProcess;
        isShowOver_ = true;
    }

    void showLogoProcess()
    {
        // This step has no successor of its own: the image stays full until onStateChange sets
        // StartHideLogo.
        var fill = Approach(logoProcessImage_.FillAmount, 1, logoProcessSpeed_);
        logoProcessImage_.FillAmount = fill >= NearlyAll ? 1 : fill;
    }

    void hideLogo()
    {
        logoCanvasGroup_.Alpha = Approach(logoCanvasGroup_.Alpha, 0, logoHideSpeed_);
        if (logoCanvasGroup_.Alpha > NearlyNothing)
            return;
        logoCanvasGroup_.Alpha = 0;
        logoShowStep_ = LogoShowStep.HideLogoOver;
    }

    /// <summary>
    /// Moves by a share of the remaining distance: from 0.5 towards 1 at speed 3, a frame of 0.02 s
    /// covers 6 % of the rest and gives 0.53. The clamp keeps a long frame from overshooting; 0.5 s
    /// at speed 3 lands exactly on the end.
    /// </summary>
    static float Approach(float value, float end, float speed) => value + (end - value) * Mathf.Clamp01(Time.DeltaTime * speed);
}
