/*
 * Carries out a change of dimension and decides how entities of other dimensions look.
 * SetDimensionSceneEffect starts changeLayer without waiting for it: this updates the entities,
 * lets the scene's SceneDimensionMono swap versions while a glitch plays, waits for both and for
 * the physics around the player, then announces the new layer. A newer change cancels the waits of
 * an older one through the shared cancel source. The running number in lastChange tells each run
 * whether it is still the latest, and only the latest may clean up the shared state.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Physx;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>A scene may exist in several versions in one place: takes the player from one to another, and shows only who is in the same.</summary>
public sealed class SceneDimensionMgr : ZSingleton<SceneDimensionMgr>, ILifecycle
{
    const double MostSeconds = 5;
    const int GlitchFrames = 20;

    ZCancelSource? cancelSource_;
    int lastChange;

    /// <summary>Null in scenes with a single version.</summary>
    public SceneDimensionMono? Mono { get; set; }

    public bool IsInChange { get; private set; }

    public void Init() { }

    /// <summary>
    /// Returning the source ends a pending wait. Clearing the flag also silences a run that is
    /// already past that wait, because it checks IsInChange before it announces the layer.
    /// </summary>
    public void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        IsInChange = false;
    }

    public void SetDimensionSceneEffect(int layer) => changeLayer(layer).Forget();

    /// <summary>Shows what is in the player's version of the scene. Of other players and bosses in another one a silhouette remains.</summary>
    public void SetDimensionEntityVisible(ZEntity? entity)
    {
        // Null fails this pattern as well, so one test turns away both a missing entity and one
        // whose IsPlayer is true.
        if (entity is not { IsPlayer: false })
            return;
        var isVisible = entity.IsSameSceneDimension;
        if (entity.EntType == EEntityType.EntChar || entity.IsBoss)
        {
            ZEntityHelper.SetEffectVisible(entity, isVisible, EVisibleSource.EDimension);
            ZColliderMgr.Instance.SetColliderEnabled(entity, isVisible, EPhysicsEnabledSource.EDimension);
            // These switches are masks, so they take the opposite value: the head display is
            // masked while the entity is in another dimension.
            HudUtility.SetHudSwitchValue(entity.Model, EAttrModelType.EHudNumberSwitchMask, EHudVisibleSource.ESwitchLayer, !isVisible);
            HudUtility.SetHudSwitchValue(entity.Model, EAttrModelType.EHudPartBloodMask, EHudVisibleSource.ESwitchLayer, !isVisible);
            var silhouette = ZGlobalMgr<Global>.Instance.DimensionBuff;
            if (isVisible)
                ZEntityHelper.DeleteClientBuff(entity, silhouette);
            else
                ZEntityHelper.AddClientBuffToTarget(entity, ZEntityMgr.Instance.PlayerEnt, silhouette);
        }
        else if (entity.EntType is EEntityType.EntSceneObject or EEntityType.EntZone && entity.Model is { } model && IsBlocking(model.GetAttrGoLayer()))
        {
            // What can block the way loses its collider together with its looks, or the player
            // would run into something unseen.
            ZEntityHelper.SetModelRenderVisible(entity, isVisible, EVisibleSource.EDimension);
            ZColliderMgr.Instance.SetColliderEnabled(entity, isVisible, EPhysicsEnabledSource.EDimension);
        }
        else
        {
            ZEntityHelper.SetEffectVisible(entity, isVisible, EVisibleSource.EDimension);
            ZEntityHelper.SetModelVisible(entity, isVisible, EVisibleSource.EDimension);
        }
    }

    /// <summary>
    /// A negative layer must be refused first, because a shift uses only the low five bits of its
    /// count: -1 would test bit 31. For layer 3 the test is whether the mask contains 8.
    /// </summary>
    static bool IsBlocking(int layer) => layer >= 0 && (ZPhysics.BlockLayerMask & 1 << layer) != 0;

    async VeltTask changeLayer(int layer)
    {
        // Without versions or a player nothing is touched, so a change that is already running
        // goes on.
        if (Mono is not { } scene || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        // If run 2 starts while run 1 still waits, lastChange is 2. Run 1 then finds that its
        // number no longer matches and leaves the source and the flag to run 2.
        var change = ++lastChange;
        IsInChange = true;
        // Lasts until the method is left, by whatever path, and so ends only after the finally
        // block.
        using var physics = GamePhysics.Instance.CreateSceneChangeScope();
        try
        {
            foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
                SetDimensionEntityVisible(entity);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.SceneDimensionLayerBeginChange);
            // Both tasks start here and run side by side, so the glitch covers the loading instead
            // of adding to it.
            var (switching, glitch, end) = (scene.ChangeLayer(layer), playGlitch(cancelSource_.CreateToken()), Time.NowDouble + MostSeconds);
            // The tasks are polled rather than awaited so that the time limit can apply. After
            // five seconds the error is logged and the change goes on with the physics.
            await ZTaskUtils.WaitUntil(() => !IsPending() || Time.NowDouble > end, cancelSource_.CreateToken(), 1);
            if (IsPending())
                ZDebug.LogError("[SceneDimensionMgr]Wait scene dimension timeout");
            await GamePhysics.Instance.EnsureLoadedAsync(player.GetLocalAttrVirtualPos());
            // The wait for physics takes no token, so a newer change or UnInit may have come
            // meanwhile without an exception. The number reveals the first, the flag the second.
            if (change == lastChange && IsInChange)
                ZWorld.Instance.FireWorldEvent(EEventLocalType.SceneDimensionLayerChanged, layer);

            bool IsPending() => switching.Status == VeltTaskStatus.Pending || glitch.Status == VeltTaskStatus.Pending;
        }
        catch (ZCancelException)
        {
            // The player is on the way to yet another one.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            if (change == lastChange)
            {
                ZCancelSource.Return(ref cancelSource_);
                IsInChange = false;
            }
        }
    }

    /// <summary>The picture splits into its colours, more and more, and stays so for as long again.</summary>
    static async VeltTask playGlitch(uint token)
    {
        var frame = 0;
        try
        {
            // The condition doubles as the animation step. Polls 1 to 20 raise the strength from 0
            // to 0.95 in steps of 0.05, polls 21 to 40 leave it there, and the 40th ends the wait.
            await ZTaskUtils.WaitUntil(() =>
            {
                if (frame < GlitchFrames)
                    CameraManager.Instance.UpdateRGBSplitGlitch(true, (float)frame / GlitchFrames, 1);
                return ++frame == 2 * GlitchFrames;
            }, token, 1);
        }
        catch (ZCancelException)
        {
            // The next change plays its own.
        }
        // Stands behind the catch so that a cancelled glitch is switched off too.
        CameraManager.Instance.UpdateRGBSplitGlitch(false, 0, 0);
    }
}
