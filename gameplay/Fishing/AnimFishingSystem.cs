/*
 * Keeps rods, fish and the player's line in step with the fishing stages. It is driven by messages
 * alone: the constructor subscribes to stages, mounts, tension and float moves, and the handlers
 * pass them to the AnimFishingComp of the model concerned. Rod clips follow the stage for the
 * player and for others through the same playRodClip, while tension, line colour and the lead to
 * the float concern the player's line only. A stage may come before its rod is loaded, so loading
 * a rod plays the clip of the current stage again.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Lets rods bend and fish wriggle in time with those who hold them, and leads the player's line to the float.</summary>
[RegisterService]
public sealed class AnimFishingSystem : ZSystemBase
{
    /// <summary>
    /// The fade given with both rod and fish clips.
    /// </summary>
    const float Fade = 0.2f;
    /// <summary>
    /// Names by which clips are preloaded and played. A clip that ClipOf is to return should also
    /// be put in the constructor's list, or it won't be loaded ahead.
    /// </summary>
    const string FISHING_ANIM_F_ADDR = "as_wp_fishingrod_fishing_f", FISHING_ANIM_CASTING_ADDR = "as_wp_fishingrod_fishingcasting",
        FISHING_ANIM_CASTING_IDLE_ADDR = "as_wp_fishingrod_fishingcastingidle", FISHING_ANIM_MISS_ADDR = "as_wp_fishingrod_fishingmiss",
        FISHING_ANIM_CANCEL_ADDR = "as_wp_fishingrod_fishing_cancel", FISHING_ANIM_HIT_ADDR = "as_wp_fishingrod_fishinghit",
        FISHING_ANIM_SHOW02_ADDR = "as_wp_fishingrod_fishingshow02_start", FISHING_ANIM_SHOW02_LOOP_ADDR = "as_wp_fishingrod_fishingshow02_loop",
        FISHING_ANIM_PULLUP_ADDR = "as_wp_fishingrod_fishingpullup_f090", FISHING_ANIM_SHOW01_START_ADDR = "as_wp_fishingrod_fishingshow01_start",
        FISHING_ANIM_SHOW01_LOOP_ADDR = "as_wp_fishingrod_fishingshow01_loop", FISHING_ANIM_SHOW01_END_ADDR = "as_wp_fishingrod_fishingshow01_end";

    readonly IPlayerEntityService playerEntityService_;
    readonly IFishingRodService fishingRodService_;
    readonly IPlayerFishingFloatSystem playerFishingFloatSystem_;
    /// <summary>
    /// Filled once in the constructor and lent to PreLoadClips at each start of fishing, so it goes
    /// back to the pool only on disposal.
    /// </summary>
    ZList<string> animClipNameList_ = ZList<string>.Rent(8);

    public AnimFishingSystem(IPlayerEntityService playerEntityService, IFishingRodService fishingRodService, IPlayerFishingFloatSystem playerFishingFloatSystem,
        IPureEntityQuery<FishingFloatTrans> floats, ISubscriber<PlayerEnterFishingState> enters, ISubscriber<PlayerExitFishingState> exits,
        ISubscriber<PureComponentChangedEvent<PlayerFishingStageComponent>> stages, ISubscriber<PureComponentChangedEvent<CharFishingStageComponent>> stagesOfOthers,
        ISubscriber<MountChangeEvent> mounts, ISubscriber<PureComponentChangedEvent<PlayerFishingRodTensionComponent>> tensions,
        ISubscriber<PureComponentChangedEvent<FishingFloatTrans>> moves)
    {
        (playerEntityService_, fishingRodService_, playerFishingFloatSystem_) = (playerEntityService, fishingRodService, playerFishingFloatSystem);
        // As with the other subscriptions, DisposeWith ties it to this system, so no handler runs
        // on after the system is disposed.
        enters.Subscribe(_ => enterFishing()).DisposeWith(this);
        exits.Subscribe(_ => Line?.Clear()).DisposeWith(this);
        // The player's own stage does more than bend the rod: it also sets line colour, the
        // fishing flag and the hand. Others need only the clip here.
        stages.Subscribe(change => onStageChanged(change.Read().Value.Stage)).DisposeWith(this);
        // An entity of another type becomes null, which playRodClip lets pass.
        stagesOfOthers.Subscribe(change => playRodClip(change.Aspect.Entity as ZEntity, change.Read().Value.Stage)).DisposeWith(this);
        // One message serves all mounts; those that are neither rod nor fish are ignored.
        mounts.Subscribe(change =>
        {
            if (change.MountType == EAttrModelType.EModelCMountFishingRod)
                onRodChanged(change.MountComp, change.IsLoad);
            else if (change.MountType == EAttrModelType.EModelCMountFishingFish)
                onFishChanged(change.MountComp, change.IsLoad);
        }).DisposeWith(this);
        tensions.Subscribe(change => Line?.UpdateFishingLineColor(change.Read().Value.RodTension)).DisposeWith(this);
        moves.Subscribe(change => leadLine(change.Aspect.Entity as ZEntity)).DisposeWith(this);
        // Ties the line to the player's float as soon as the float is created, without waiting for
        // its first move. The Uuid comparison leaves out the floats of others.
        floats.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            if (playerFishingFloatSystem_.FloatEntity is { } floating && floating.Uuid == (created.Entity as ZEntity)?.Uuid)
                leadLine(floating);
        }).DisposeWith(this);
        foreach (var clip in (ReadOnlySpan<string>)[FISHING_ANIM_F_ADDR, FISHING_ANIM_CASTING_ADDR, FISHING_ANIM_CASTING_IDLE_ADDR, FISHING_ANIM_MISS_ADDR, FISHING_ANIM_CANCEL_ADDR,
            FISHING_ANIM_HIT_ADDR, FISHING_ANIM_PULLUP_ADDR, FISHING_ANIM_SHOW01_START_ADDR, FISHING_ANIM_SHOW01_LOOP_ADDR, FISHING_ANIM_SHOW01_END_ADDR, FISHING_ANIM_SHOW02_ADDR,
            FISHING_ANIM_SHOW02_LOOP_ADDR])
            animClipNameList_.Add(clip);
    }

    protected override void OnDispose()
    {
        ZList.Return(ref animClipNameList_!);
        base.OnDispose();
    }

    /// <summary>
    /// Looked up anew at each use instead of being stored, because player, model or component can
    /// be missing. Callers must expect null.
    /// </summary>
    AnimFishingCompBase? Line => playerEntityService_.PlayerEntity?.Model?.AnimFishingComp;

    /// <returns>null for a stage in which the rod goes on as before</returns>
    static string? ClipOf(EPlayerFishingStage stage) => stage switch
    {
        EPlayerFishingStage.Ready => FISHING_ANIM_F_ADDR,
        EPlayerFishingStage.Casting => FISHING_ANIM_CASTING_ADDR,
        EPlayerFishingStage.CastingWait => FISHING_ANIM_CASTING_IDLE_ADDR,
        EPlayerFishingStage.Miss => FISHING_ANIM_MISS_ADDR,
        EPlayerFishingStage.Cancel => FISHING_ANIM_CANCEL_ADDR,
        EPlayerFishingStage.Hit => FISHING_ANIM_HIT_ADDR,
        EPlayerFishingStage.Control or EPlayerFishingStage.PullUp => FISHING_ANIM_SHOW02_LOOP_ADDR,
        EPlayerFishingStage.FinishShowStart => FISHING_ANIM_SHOW01_START_ADDR,
        EPlayerFishingStage.FinishShowLoop => FISHING_ANIM_SHOW01_LOOP_ADDR,
        EPlayerFishingStage.FinishShowEnd => FISHING_ANIM_SHOW01_END_ADDR,
        _ => null,
    };

    void enterFishing()
    {
        if (playerEntityService_.PlayerEntity?.Model is not { } model)
            return;
        // Not awaited: fishing begins at once, and the clips arrive while it goes on.
        model.AnimFishingComp?.PreLoadClips(animClipNameList_).Forget();
        model.SetModelFishingLineNeedCreate(true);
    }

    void onStageChanged(EPlayerFishingStage stage)
    {
        if (playerEntityService_.PlayerEntity is not { } player)
            return;
        // Played before the check for a line, since playRodClip makes its own.
        playRodClip(player, stage);
        if (Line is { } line)
        {
            // These stages start or close a round, so the colour left by the last tension is taken
            // away.
            if (stage is EPlayerFishingStage.WaitRod or EPlayerFishingStage.Ready or EPlayerFishingStage.Miss or EPlayerFishingStage.FinishShowStart or EPlayerFishingStage.FinishShowLoop)
                line.ResetRodLineColor();
            // Model can't be null here, because Line was reached through it. The flag covers the
            // time from waiting after the cast up to pulling: Casting gives false, CastingWait
            // true, Miss false again.
            player.Model!.SetModelFishingIsFishing(stage is EPlayerFishingStage.CastingWait or EPlayerFishingStage.BiteHook or EPlayerFishingStage.WaitHarvesting
                or EPlayerFishingStage.Hit or EPlayerFishingStage.Control or EPlayerFishingStage.PullUp);
        }
        // Stands outside the check, so the hand follows the stage even without a line component.
        fishingRodService_.UpdateFishingHandIk(player, stage);
    }

    static void playRodClip(ZEntity? entity, EPlayerFishingStage stage)
    {
        // No clip means that the last one goes on. BiteHook has none, so a rod that took up the
        // casting idle clip at CastingWait keeps it through the bite.
        if (ClipOf(stage) is { } clip)
            entity?.Model?.AnimFishingComp?.PlayRodManualClip(clip, EAnimLayer.BaseLayer, Fade);
    }

    static void onRodChanged(MountCompBase mounts, bool isLoaded)
    {
        if (mounts.Model.AnimFishingComp is not { } line)
            return;
        // Unloading must leave before InitRod, which needs the rod's node.
        if (!isLoaded)
        {
            line.OnRodDestroy();
            return;
        }
        // The rod is set up before its clip is played. The stage for that clip comes from the
        // player's or the other's component; a host with neither counts as Leave, for which ClipOf
        // has no clip.
        line.InitRod(mounts.GetModelScenode(EAttrModelType.EModelCMountFishingRod)!);
        // Whoever gets his rod late bends it like everybody else.
        if (mounts.Model.Host is { } host)
            playRodClip(host, host.IsPlayer ? host.PureComponents.Get<PlayerFishingStageComponent>().Stage
                : host.PureComponents.Has<CharFishingStageComponent>() ? host.PureComponents.Get<CharFishingStageComponent>().Stage : EPlayerFishingStage.Leave);
    }

    static void onFishChanged(MountCompBase mounts, bool isLoaded)
    {
        // May be null, and the calls below then do nothing.
        var line = mounts.Model.AnimFishingComp;
        if (!isLoaded)
        {
            line?.OnFishDestroy();
            return;
        }
        line?.InitFish();
        // Goes from the fish id on the model to its row and from there to the row of its type. If
        // either is missing, or the type names no clip, the fish is shown without one.
        if (FishingTableBase.Rows.TryGetValue(mounts.Model.GetModelFishingFishConfigId(), out var row) && FishingTypeTableBase.Rows.TryGetValue(row.Type, out var type)
            && type.ShowAnim != "")
            line?.PlayFishManualClip(type.ShowAnim, EAnimLayer.BaseLayer, Fade);
    }

    void leadLine(ZEntity? floating)
    {
        // Needs both the float and the player's line; the pattern also hands out the model that
        // carries it.
        if (floating == null || playerEntityService_.PlayerEntity?.Model is not { AnimFishingComp: { } line } model)
            return;
        // The position goes to the model before the line is told to update, as that call carries
        // no position itself.
        model.SetModelFishingFishPos(floating.GetLocalAttrVirtualPos());
        line.updateFishingLineFishPos();
    }
}
