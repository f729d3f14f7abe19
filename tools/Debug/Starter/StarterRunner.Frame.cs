/*
 * Drives the game's managers frame by frame once init_ is set, and shuts them down when the
 * component is destroyed. Update and LateUpdate each walk a fixed array of managers and then make
 * the calls that must follow it. OnDestroy undoes the part that may exist before init_, then, if
 * the start was completed, unregisters the camera events and ends the managers one after another.
 */
using DAraz.Interface;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Hud;
using Orvex.Physx;
using Orvex.Utility.Quality;
using Orvex.ZAnim;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;
using ZResource;

namespace Orvex.Development;

// What runs once all is there, and how it ends.
partial class StarterRunner
{
    /// <summary>
    /// Filled in the first frame after init_ and then reused, so an Instance replaced later would
    /// not be picked up.
    /// </summary>
    IUpdate[]? updates;
    ILateUpdate[]? lateUpdates;

    protected override void Update()
    {
        // Runs even before init_, so that loading can go on while the rest is still being started.
        if (ZResLoader.Instance.IsInitialized)
            ZResLoader.Instance.Update(Time.DeltaTime);
        if (!init_)
            return;
        // The array order is the update order: the world and entities come before input, effects
        // and UI.
        updates ??= [ZWorld.Instance, ZEntityMgr.Instance, ZTouchManager.Instance, ZInputManager.Instance, PlayerInputController.Instance, ZEffectManager.Instance, ZUiRoot.Instance, ZVegetationMgr.Instance, ZModel2RT.Instance];
        foreach (var manager in updates)
            manager.Update(Time.DeltaTime);
        // These two run after the whole loop, so they see what every manager did in this frame.
        ZEntityMgr.Instance.PostUpdate(Time.DeltaTime);
        ZModelManager.Instance.PostUpdate(Time.DeltaTime);
    }

    protected override void LateUpdate()
    {
        if (!init_)
            return;
        lateUpdates ??= [ZWorld.Instance, ZEntityMgr.Instance, CameraManager.Instance];
        foreach (var manager in lateUpdates)
            manager.LateUpdate(Time.DeltaTime);
        // Comes last, after entities and camera have had their late update.
        GamePhysics.Instance.SimpleUpdate(Time.DeltaTime);
    }

    protected override void OnDestroy()
    {
        // These steps stand before the init_ check so that a start that was broken off is cleaned
        // up too.
        UnloadTerrain();
        entity_ = null;
        GameContext.StarterRun = false;
        if (!init_)
            return;
        // The handlers have to go before ZWorld is ended in the loop below.
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputZoom, camZoomEvent_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputRotation, camRotationEvent_);
        // Ended in array order, from the HUD to the physics. ZCfgTimerService is resolved while
        // the array is built, so the DI scopes must still be alive here.
        foreach (var manager in (ILifecycle[])
            [HudMgr.Instance, ZUiEffectMgr.Instance, ZEffectManager.Instance, ZAnimClipManager.Instance, ZCampMgr.Instance, ZCurveMgr.Instance, ZWorld.Instance, ZEntityMgr.Instance,
                PlayerInputController.Instance, ZMouseManager.Instance, ZTouchManager.Instance, ZInputManager.Instance, TableInitUtility.Instance, ZGameConfig.Instance, ZModelMeshMgr.Instance,
                ZModelCombineTexMgr.Instance, ZResLoader.Instance, ZModelStringPool.Instance, ZVegetationMgr.Instance, ZClientEntityMgr.Instance, TerrainVTMgr.Instance, ZModelMaterialMgr.Instance,
                ZBattleDataMgr.Instance, ZTimeEventSchedulerService.Instance, DIScopeManager.Instance.Resolve<ZCfgTimerService>()!, GamePhysics.Instance])
            manager.UnInit();
        // Only after the loop, which still needed a service from these scopes.
        DIScopeManager.Instance.UnInit();
        QualityGradeSetting.UnInit();
    }
}
