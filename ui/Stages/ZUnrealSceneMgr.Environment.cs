/*
 * Fits water, fog, sky, mirrors and rim light to the stage. InitSceneCamera calls InitEnv once the
 * scene is switched on, and Exit calls RestoreWater when the camera leaves. FindVolume also fills
 * sky_ on the way, so until it has found a sky, changes of style and background do nothing.
 * Heights are stored relative to the ground of the scene and become world heights by adding
 * INIT_SCENE_POS.Y.
 */
using DAraz;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.ZUi;

// Sky, water and light of the stage.
partial class ZUnrealSceneMgr
{
    readonly HeldAsset<Texture2D> background_ = new();
    bool mirrors_;
    (float Width, float Distance, float Threshold, float Scale, float Intensity)? rimLight_;

    /// <summary>Heights in the scene's settings count from its own ground.</summary>
    void InitEnv()
    {
        if (FindVolume() is not { } volume || volume.Profile is not { } own)
            return;
        // The sum starts from the shared profile and not from the value written here, so calling
        // again does not add the ground twice: authored 2 on ground 10 gives 12 each time.
        if (volume.SharedProfile is { } authored && authored.TryGet<ZWaterSsprVolume>(out var meant) && own.TryGet(out water_))
            water_.waterHeight.Value = meant.waterHeight.Value + INIT_SCENE_POS.Y;
        if (own.TryGet<ZPostFogVolume>(out var fog))
            fog.fogHeight.Value = INIT_SCENE_POS.Y + 1;
    }

    Volume? FindVolume()
    {
        sky_ = Present?.GetComponentInChildren<FarshoreEnvVirtualCom>();
        return Present?.GetComponentInChildren<Volume>();
    }

    void RestoreWater()
    {
        // Inactive objects are searched too, because SetUnrealSceneCameraEnable has already
        // switched the scene off when Exit comes here.
        if (water_ && Present?.GetComponentInChildren<Volume>(true)?.SharedProfile is { } authored && authored.TryGet<ZWaterSsprVolume>(out var meant))
            water_!.waterHeight.Value = meant.waterHeight.Value;
        water_ = null;
    }

    public void ChangeWaterSSprHeight(float height)
    {
        // Filling water_ here is what lets RestoreWater put the authored height back later.
        if (FindVolume()?.Profile is { } profile && (profile.TryGet(out water_) ? water_ : null) is { } water)
            water.waterHeight.Value = INIT_SCENE_POS.Y + height;
    }

    public void SwicthVirtualStyle(int targetId)
    {
        if (sky_)
            sky_!.SwitchVirtualStyle(targetId, 1);
    }

    public void AsyncSetBackGround(string texPath) => LoadBackground(texPath).Forget();

    async VeltTask LoadBackground(string path)
    {
        switch (await background_.Load(path))
        {
            case HeldLoad.Overtaken:
                ZDebug.LogError("Cancel Load UnrealSceneBg Texture");
                break;
            case not HeldLoad.Missing when sky_:
                sky_!.SetBackGround(background_.Value);
                break;
        }
    }

    /// <summary>The floor mirrors what stands on it.</summary>
    public void SwitchGroupReflection(bool open)
    {
        // mirrors_ keeps the choice for Enter, which applies it again whenever the camera comes
        // back to the stage.
        ZPlanarReflectionsRenderPass.IsRuntimeActive = mirrors_ = open;
        if (mirrored_)
            mirrored_!.Scenode.SetActive(open);
    }

    public void SetAfterLightingParam(float rimLightWidth, float rimLightDistance, float rimLightThreshold, float rimLightScale, float rimLightIntensity)
    {
        if (ZCompositionAfterLightingPass.IsRuntimeActive)
            ZCompositionAfterLightingPass.Instance!.RimLight = (rimLightWidth, rimLightDistance, rimLightThreshold, rimLightScale, rimLightIntensity);
    }

    /// <summary>As it was before the stage was used.</summary>
    public void ResetAfterLightingParam()
    {
        if (rimLight_ is { } noted)
            ZCompositionAfterLightingPass.Instance?.RimLight = noted;
    }
}
