/*
 * Brings what the server says of another character's rod and stage onto that character. The told
 * values sit in AttrCharFishingComponent, and the applied ones in CharFishingRodComponent and
 * CharFishingStageComponent; a change is carried out only where the two differ. Entering and
 * leaving apply both without comparing. A rod is applied before a stage, because the stage may
 * show the rod whose number was just noted. Between messages, Tick moves the pulling pose smoothly
 * for those who are fighting a fish.
 */
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows how others fish: their rods, their poses and what they catch. Each stage comes from the server.</summary>
[RegisterService]
public sealed class CharFishingSystem : ZSystemBase, ITickable
{
    readonly IFishingRodService fishingRodService_;
    /// <summary>
    /// Finds those with an applied stage; Tick goes through them on each call.
    /// </summary>
    readonly IPureEntityQuery<CharFishingStageComponent> charQuery_;

    public CharFishingSystem(IFishingRodService fishingRodService, IPureEntityQuery<CharFishingStageComponent> charQuery, ISubscriber<CharEnterFishingState> enters,
        ISubscriber<CharExitFishingState> exits, ISubscriber<PureComponentChangedEvent<AttrCharFishingComponent>> changes)
    {
        (fishingRodService_, charQuery_) = (fishingRodService, charQuery);
        changes.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZEntity character)
                onFishingChanged(character);
        }).DisposeWith(this);
        enters.Subscribe(enter => enterFishing(enter.Entity)).DisposeWith(this);
        exits.Subscribe(exit => exitFishing(exit.Entity)).DisposeWith(this);
    }

    public void Tick()
    {
        // Only Control and PullUp have a pose that moves by itself. The stage may already be
        // applied while the state machine isn't in fishing, so both are checked, and characters
        // that need no update are left out.
        foreach (var aspect in charQuery_)
            if (aspect.Read().Value.Stage is EPlayerFishingStage.Control or EPlayerFishingStage.PullUp && aspect.Entity is ZEntity character
                && ZEntityHelper.GetEntityNeedUpdate(character) && character.StateMachine.CurrentState == EActorState.ActorStateFishing)
                pull(character, aspect.Read().Value.Stage == EPlayerFishingStage.PullUp);
    }

    static void pull(ZEntity character, bool isPulling)
    {
        if (character.Model is not { } model)
            return;
        var old = model.GetCharFishingAnim2DMixY();
        // Uses the player's own blending, so both move alike: it starts from the share on the
        // model and goes by the time since the last frame.
        var share = PlayerFishingSystem.Blend(old, isPulling, Time.DeltaTime);
        // Once the share has come to rest nothing more is sent, which spares a new animation value
        // per frame.
        if (Mathf.Approximately(old, share))
            return;
        model.SetCharFishingAnim2DMixY(share);
        Play(character, EAnimBase.EFishingControl, share);
    }

    void onFishingChanged(ZEntity character)
    {
        var (rod, stage) = (character.GetAttrCharFishingRod(), character.GetAttrCharFishingStage());
        // Told against applied: a change in the stage alone leaves the rod untouched, and the
        // reverse. The rod goes first so that applyStage finds the new number.
        if (rod != character.PureComponents.Get<CharFishingRodComponent>().RodId)
            applyRod(character, rod, false);
        if (stage != AppliedStage(character))
            applyStage(character, stage);
    }

    void enterFishing(ZEntity character)
    {
        // While the applied stage is still Leave this only notes the rod. With rod 5 and the told
        // stage Ready, 5 is written here and shown by applyStage below.
        applyRod(character, character.GetAttrCharFishingRod(), false);
        applyStage(character, character.GetAttrCharFishingStage());
        // Without a scene point for the seat the character stays where he stands.
        if (SceneConfigMgr.Instance.TryGetScenePointEntity(character.GetAttrInteractionSeat(), out var seat, true))
            PlayerFishingSystem.StandAt(character, seat.Position.ToVector3(), Quaternion.Euler(0, seat.Rotation, 0));
    }

    void exitFishing(ZEntity character)
    {
        // Forced, because the applied stage may already be Leave, and an unforced call would then
        // not pass rod 0 on.
        applyRod(character, 0, true);
        applyStage(character, EPlayerFishingStage.Leave);
    }

    /// <param name="isForced">also of somebody who doesn't fish</param>
    void applyRod(ZEntity character, int rod, bool isForced)
    {
        // The number is noted even if the rod isn't shown, since WaitRod and Ready read it later.
        // The writer is closed before the rod is set.
        using (var writer = AttrComponentUtil.GetWriter<CharFishingRodComponent>(character))
            writer.Value.RodId = rod;
        if (isForced || AppliedStage(character) != EPlayerFishingStage.Leave)
            fishingRodService_.SetEntityFishingRod(character, rod);
    }

    void applyStage(ZEntity character, EPlayerFishingStage stage)
    {
        // Must be read before the writer overwrites it; Cancel below depends on it.
        var old = AppliedStage(character);
        using (var writer = AttrComponentUtil.GetWriter<CharFishingStageComponent>(character))
            writer.Value.Stage = stage;
        // Cleared at each stage applied, so a fish is seen only in the two show stages, which set
        // it again below.
        fishingRodService_.ClearEntityFishingFish(character);
        fishingRodService_.UpdateFishingHandIk(character, stage);
        // Stages without a case, such as BiteHook and WaitHarvesting, keep the pose that was
        // playing.
        switch (stage)
        {
            case EPlayerFishingStage.WaitRod or EPlayerFishingStage.Ready:
                // Starts the round with no pull, so that the next Control doesn't begin with the
                // share left from the last fish.
                character.Model?.SetCharFishingAnim2DMixY(0);
                fishingRodService_.SetEntityFishingRod(character, character.PureComponents.Get<CharFishingRodComponent>().RodId);
                Play(character, stage == EPlayerFishingStage.Ready ? EAnimBase.EFishingIdle : EAnimBase.EIdle);
                break;
            case EPlayerFishingStage.Casting:
                Play(character, EAnimBase.EFishingCasting);
                break;
            case EPlayerFishingStage.CastingWait:
                Play(character, EAnimBase.EFishingCastingWait);
                break;
            case EPlayerFishingStage.Miss:
                Play(character, EAnimBase.EFishingMiss);
                break;
            case EPlayerFishingStage.Cancel:
                // Calling off after a bite looks like a miss; from other stages it has its own
                // animation.
                Play(character, old == EPlayerFishingStage.BiteHook ? EAnimBase.EFishingMiss : EAnimBase.EFishingCancel);
                break;
            case EPlayerFishingStage.Hit:
                Play(character, EAnimBase.EFishingHit);
                break;
            case EPlayerFishingStage.Control or EPlayerFishingStage.PullUp:
                // Begins with the share that the model has now, so going between Control and
                // PullUp doesn't jump; Tick carries it on from there.
                Play(character, EAnimBase.EFishingControl, character.Model?.GetCharFishingAnim2DMixY() ?? 0);
                break;
            case EPlayerFishingStage.FinishShowStart or EPlayerFishingStage.FinishShowLoop:
                PlayerFishingSystem.PlayShow(character);
                // Taken by reference to spare a copy of the component. Fish and size come from
                // what the server told, as no applied component holds them.
                ref readonly var told = ref character.PureComponents.Get<AttrCharFishingComponent>();
                fishingRodService_.SetEntityFishingFish(character, told.FishId, told.FishSize);
                break;
            case EPlayerFishingStage.Leave:
                Play(character, EAnimBase.EIdle);
                break;
        }
    }

    /// <summary>
    /// The stage last carried out here, which may lag behind the told one until applyStage has run.
    /// </summary>
    static EPlayerFishingStage AppliedStage(ZEntity character) => character.PureComponents.Get<CharFishingStageComponent>().Stage;

    /// <summary>
    /// The pull becomes the second number of the blend and the first stays 0; poses other than the
    /// fight leave both at 0.
    /// </summary>
    static void Play(ZEntity character, EAnimBase state, float pull = 0) => character.SetAttrAnimBase(AnimBaseData.Rent(state, -1, new(0, pull)));
}
