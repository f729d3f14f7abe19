/*
 * Turns events of the world and of the player into trigger bits and input values on the context,
 * where they wait for the next update. Listen registers the world events and keeps each handler
 * for the way back; HearPlayer moves the skill and hit handlers to whichever player is present.
 * Loading and unloading of the player's model also switch the state: Void while there is no
 * player, Default once he is back. Listen(true) has to come first, since it makes the handlers
 * that HearPlayer registers.
 */
using Orvex.Utility;
using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// What happens to the player and in the world, as triggers of templates.
partial class CameraStateMachine
{
    /// <summary>Notches in a frame that counts as a whole one; shorter frames bring less.</summary>
    const float SmallestZoom = 0.05f, WholeFrame = 1f / 60;

    /// <summary>
    /// Removal needs the very objects that were registered, so they are kept here with their event.
    /// </summary>
    readonly List<(EEventLocalType Event, IEventHandler Handler)> handlers = [];
    ZEventHandler<int, bool>? onPlaySkill_;
    ZEventHandler<HitEventData>? onHit_;

    /// <summary>Whose skills are heard.</summary>
    PlayerEnt? heardPlayer_;

    /// <summary>
    /// Calls should alternate: a second true would make and list another set of handlers. The
    /// player is not heard from here but from WelcomePlayer, once his model is loaded.
    /// </summary>
    void Listen(bool on)
    {
        var world = ZWorld.Instance;
        if (!on)
        {
            foreach (var (type, handler) in handlers)
                world.UnregWorldEvent(type, handler);
            handlers.Clear();
            HearPlayer(null);
            return;
        }
        (onPlaySkill_, onHit_) = (new(onPlaySkill), new(_ => Context!.Raise(ECameraTriggerType.OnHit)));
        world.RegWorldEvent(EEventLocalType.SelectTarget, Keep(EEventLocalType.SelectTarget, new ZEventHandler<int, bool>(onSelectTarget)));
        world.RegWorldEvent(EEventLocalType.PlayerModelLoadSucceed, Keep(EEventLocalType.PlayerModelLoadSucceed, new ZEventHandler(onPlayerModelLoadComplete)));
        world.RegWorldEvent(EEventLocalType.PlayerModelUnload, Keep(EEventLocalType.PlayerModelUnload, new ZEventHandler(onPlayerModelDestroy)));
        world.RegWorldEvent(EEventLocalType.CombatStateChange, Keep(EEventLocalType.CombatStateChange, new ZEventHandler<bool>(onEnterCombat)));
        world.RegWorldEvent(EEventLocalType.CameraViewRot, Keep(EEventLocalType.CameraViewRot, new ZEventHandler<Vector2>(onUpdateRot)));
        world.RegWorldEvent(EEventLocalType.CameraMouseWheel, Keep(EEventLocalType.CameraMouseWheel, new ZEventHandler<float>(onUpdateZoom)));
        world.RegWorldEvent(EEventLocalType.CameraStateChange, Keep(EEventLocalType.CameraStateChange, new ZEventHandler<int, int>(onCameraStateChange)));

        T Keep<T>(EEventLocalType type, T handler) where T : IEventHandler
        {
            handlers.Add((type, handler));
            return handler;
        }
    }

    void HearPlayer(PlayerEnt? player)
    {
        // A model can load again for the same player; without this return his handlers would be
        // registered twice.
        if (player == heardPlayer_)
            return;
        heardPlayer_?.UnregEvent(EEventLocalType.PlaySkill, onPlaySkill_!);
        heardPlayer_?.UnregEvent(EEventLocalType.OnHit, onHit_!);
        player?.RegEvent(EEventLocalType.PlaySkill, onPlaySkill_!);
        player?.RegEvent(EEventLocalType.OnHit, onHit_!);
        heardPlayer_ = player;
    }

    /// <summary>The body may only have been hidden: talks and screens keep their camera then.</summary>
    void onPlayerModelLoadComplete()
    {
        if (CurrentState == ECameraState.Void)
            InitAimAndFollow();
        else
            WelcomePlayer();
    }

    /// <summary>Shows the player, whatever was seen before.</summary>
    public void InitAimAndFollow()
    {
        ForceToTransit(ECameraState.Default);
        WelcomePlayer();
    }

    /// <summary>
    /// The group is updated first, so that the look-at point takes its present position and not an
    /// old one. Unbind makes the next update search the bones of the new model.
    /// </summary>
    void WelcomePlayer()
    {
        CmTargetGroup!.DoUpdate();
        TargetCmLookAt!.Position = CmTargetGroup.Transform.Position;
        GetStateInstance(ECameraState.VR)!.ResetLookAtAndFollow();
        Context!.Unbind();
        Context.Raise(ECameraTriggerType.PlayerLoadComplete);
        HearPlayer(ZEntityMgr.Instance.PlayerEnt);
    }

    void onPlayerModelDestroy()
    {
        // The player lives on and only his model went, so state and handlers stay. A missing
        // player does not match and goes on to Void.
        if (ZEntityMgr.Instance.PlayerEnt is { IsDestroying: false })
            return;
        ForceToTransit(ECameraState.Void);
        HearPlayer(null);
    }

    void onSelectTarget(int skillEffectId, bool isSelect)
    {
        Context!.FocusOnTarget(isSelect);
        // Assigned instead of raised: Raise can only set a bit, while this also clears it when the
        // target is let go.
        Context.CameraEventBit[(int)ECameraTriggerType.SelectTarget] = isSelect;
    }

    void onEnterCombat(bool isCombat)
    {
        // The zoom is remembered only on entering, but the trigger is raised on leaving too.
        if (isCombat)
            Context!.SetContextMember(EContextMember.ZoomEnterCombatState, Context.GetContextMember(EContextMember.CurZoom));
        Context!.Raise(ECameraTriggerType.FightStateChange);
    }

    void onPlaySkill(int skillId, bool isBegin)
    {
        // The trigger comes at the beginning and at the end of a skill; this value tells which it
        // was.
        Context!.SetContextMember(EContextMember.SkillBegin, isBegin ? 1 : 0);
        Context.Raise(ECameraTriggerType.PlaySkill);
    }

    void onUpdateRot(Vector2 value)
    {
        var context = Context!;
        (context.CameraRotXDelta, context.CameraRotYDelta) = (value.X * context.CameraRotRateX, -value.Y * context.CameraRotRateY);
        // The deltas are written even for no movement, which sets them to zero, but only a real
        // turn raises the trigger and ends the look towards the target.
        if (ZMathExtension.FloatEquals(value.X, 0) && ZMathExtension.FloatEquals(value.Y, 0))
            return;
        context.Raise(ECameraTriggerType.UpdateRot);
        context.NeedLookAtOffset = false;
    }

    void onUpdateZoom(float delta)
    {
        // The threshold shrinks with short frames and is capped for long ones: 0.025 at 1/120 s,
        // 0.05 at 1/60 s and still 0.05 at 1/30 s.
        var isMeant = MathF.Abs(delta) >= SmallestZoom * Math.Min(Time.DeltaTime / WholeFrame, 1);
        Context!.CameraRollDelta = isMeant ? -delta : 0;
        Context.Raise(ECameraTriggerType.UpdateZoom, isMeant);
    }

    /// <summary>
    /// Both numbers hold for one update; FrameClear sets them back to -1.
    /// </summary>
    void onCameraStateChange(int lastState, int newState)
    {
        (Context!.CameraStateLast, Context.CameraStateNew) = (lastState, newState);
        Context.Raise(ECameraTriggerType.CameraStateChange);
    }
}
