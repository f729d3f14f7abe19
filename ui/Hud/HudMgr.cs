/*
 * Runs the HUD as a whole: sets it up, steps it in the late update and decides whether it shows.
 * Each late update measures the screen, rebuilds changed layouts, updates the elements, renews
 * letters and then draws. Callers that want the HUD off each hold a bit in hudDisabledFlag_, and
 * IsSeen also asks for an active render pass and no full-screen UI. While it isn't seen, numbers
 * and tips are thrown away instead of waiting.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.Utility.Localization;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Shows names, health, damage and speech over heads in the world.</summary>
public sealed partial class HudMgr : ZSingleton<HudMgr>, ILifecycle, ISceneLifecycle, IInitAsync, ILateUpdate, ICharEnterExit, IHudSwitches
{
    ZEventHandler<bool>? hudActiveHangle_;
    /// <summary>
    /// One bit for each source that has switched the HUD off; it is enabled only at 0.
    /// </summary>
    EHudAvailableSource hudDisabledFlag_;

    /// <summary>The skill camera doesn't look on.</summary>
    public bool IsActive { get; set; }
    public bool IsGmRenderEnabled { get; set; }
    public bool IsHudNumberClose { get; set; }
    public float HeadUpDisplayFactor { get; set; } = 1;

    /// <summary>Pixels for one unit of what floats over heads.</summary>
    public Vector2 ScreenScale { get; private set; } = Vector2.One;

    public bool IsEnabled => hudDisabledFlag_ == 0;

    /// <summary>Otherwise what is said, hit and gained is never told, not even later.</summary>
    public bool IsSeen => IsEnabled && HudRenderPass.IsRuntimeActive && !QualityGradeSetting.IsFullScreenUI;

    static bool IsEntered => GameContext.IsGameEntered || GameContext.IsHudTest;

    public void Init()
    {
        HudRenderMgr.Instance.Init();
        // Kept in a field so that UnInit can unregister this same handler.
        hudActiveHangle_ = new(isActive => IsActive = isActive);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.OnHudActive, hudActiveHangle_);
        LocalizationMgr.Instance.LanguageChanged += OnLanguageChange;
        Font.TextureRebuilt += OnAllFontChanged;
    }

    public void UnInit()
    {
        (hudDisabledFlag_, IsActive) = (0, false);
        HudRenderMgr.Instance.UnInit();
        HudLayoutCacheMgr.Instance.UnInit();
        HudSetting.Instance.UnInit();
        // Both listeners go before ReleaseAssets, or a language change could start a new load
        // after the assets were given up.
        Font.TextureRebuilt -= OnAllFontChanged;
        LocalizationMgr.Instance.LanguageChanged -= OnLanguageChange;
        if (hudActiveHangle_ != null)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.OnHudActive, hudActiveHangle_);
        ReleaseAssets();
    }

    public void LateUpdate(float deltaTime)
    {
        // Runs in every late update in which the HUD isn't seen, so nothing piles up meanwhile. A
        // missing camera or a game not yet entered only skips the frame and drops nothing.
        if (!IsSeen)
            HudRenderMgr.Instance.OnHudDisabled();
        if (!IsSeen || !IsEntered || GetHudMainCamera() is not { } camera)
            return;
        // Comes first because ViewOf works out the size from ScreenScale.
        MeasureScreen();
        HudLayoutCacheMgr.Instance.LateUpdate(deltaTime);
        HudRenderMgr.Instance.LateUpdate(deltaTime);
        // After the updates, which may bring in new letters, and before Draw, which would
        // otherwise use texture coordinates from before the rebuild.
        RenewLetters();
        HudRenderMgr.Instance.Draw(ViewOf(camera), Mat, deltaTime);
    }

    /// <summary>All shows again when everybody has switched it on who had switched it off.</summary>
    public void SetHudSwitch(bool flag, EHudAvailableSource mask)
    {
        var wasEnabled = IsEnabled;
        // If sources 1 and 2 are both off, the flag is 3. When 1 switches on again, 3 & ~1 leaves
        // 2 and the HUD stays off until 2 does the same.
        hudDisabledFlag_ = flag ? hudDisabledFlag_ & ~mask : hudDisabledFlag_ | mask;
        // Only the step from on to off clears; a further source that switches off changes just its
        // bit.
        if (wasEnabled && !IsEnabled)
            HudRenderMgr.Instance.OnHudDisabled();
    }

    public void OnLeaveScene() => HudRenderMgr.Instance.OnHudDisabled();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void OnCharEnter() => InitPlayerHudSetting();

    public void OnCharExit() { }
}
