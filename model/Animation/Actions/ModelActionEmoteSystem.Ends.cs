/*
 * Puts on what accompanies an action when it starts and takes it off when it ends. setAnim calls
 * onActionStart once, at the first clip; resetAction is the common way out when the clips have run
 * out or the place lies past them. It reads what the action had set before it clears the
 * component, and leaves body and limbs alone if another actor state has taken over.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// What comes with an action: a look, a sound, a camera. All of it goes again.
partial class ModelActionEmoteSystem
{
    const float BodyWeight = 0.01f;
    const int CAMERA_EXIT = 53;

    static void onActionStart(ZModel model)
    {
        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        model.SetAttrLookAtWeights(-1, action.LookAtBodyWeight, -1, -1, -1);
        if (!string.IsNullOrEmpty(action.Audio))
            model.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(action.Audio, false));
        // A full-body action clears the arms. An upper one puts the default animation under them,
        // unless it is forced, in which case the body goes on with what it does.
        if (!action.IsUpper)
            model.SetAttrAnimUpper(null);
        else if (!action.IsForceUpper)
            PlayDefault(model);
        tryUnmount(model);
        tryMount(model);
    }

    static void resetAction(ZModel model)
    {
        // Has to come before the component is emptied, since it compares the action's own clips
        // with what the arms are playing.
        clearAnimUpper(model);
        clearCamera(model, true);
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            // The -1 in CurIdx is what makes updateAction leave the model alone afterwards.
            ref var action = ref writer.Value;
            (action.ActionId, action.LongName, action.StartTime, action.ActionEmoteId, action.ReplaceActionEmote, action.Movable, action.CurIdx) = (0, null, 0, 0, false, false, -1);
            ZList.Return(ref action.Clips);
            ActionClipInfo.Return(ref action.LastEndClip);
        }
        // Null means no host or no state machine. Then, or in the action state, nobody else cares
        // for the body and it is reset here; in other states limbs and body animation are not
        // touched.
        var state = model.Host?.StateMachine?.CurrentState;
        if (state is null or EActorState.ActorStateAction)
            model.SetAttr(EAttrModelType.EModelAnimIKType, (int)LimbsOf(model, EAnimIKType.ENone));
        model.SetAttrLookAtWeights(-1, BodyWeight, -1, -1, -1);
        setPersistTime(model, -1);
        tryUnmount(model);
        // The player leaves the action by a change of state, so no default animation is set here
        // for him.
        if (model.IsPlayer && state == EActorState.ActorStateAction)
            model.Host!.CtrlComp?.ForceSwitchState(EActorState.ActorStateDefault);
        else if (state is null or EActorState.ActorStateAction)
            PlayDefault(model);
    }

    /// <summary>In the saddle legs and hands stay with the mount, whatever an action asks for.</summary>
    static EAnimIKType LimbsOf(ZModel model, EAnimIKType asked) => model.Host is { IsRidingControl: true } ? EAnimIKType.ERide : asked;

    /// <param name="time">seconds into the present clip; negative to go on</param>
    static void setPersistTime(ZModel model, float time)
    {
        // The time goes to the emote as well as to the body, so a held pose keeps its face.
        model.SetAttrEmoteInfoPersistTime(time);
        model.SetAttr(EAttrModelType.EModelAnimPersistTime, time);
    }

    /// <summary>
    /// A stored default of 0 counts as unset and gives the idle animation.
    /// </summary>
    static void PlayDefault(ZModel model) =>
        model.SetAttrAnimBase(AnimBaseData.Rent(model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState) is not 0 and var state ? (EAnimBase)state : EAnimBase.EIdle, -1, default));

    /// <summary>Unless the arms do something else by now.</summary>
    static void clearAnimUpper(ZModel model)
    {
        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        if (action is not { IsUpper: true, Clips: { } clips } || model.GetAttrAnimUpper() is not { clipNames.Count: > 0 } playing)
            return;
        // One shared name is enough to show that the arms still belong to this action.
        foreach (var clip in clips)
            if (playing.clipNames.Contains(clip.Name!))
            {
                model.SetAttrAnimUpper(null);
                return;
            }
    }

    static void clearCamera(ZModel model, bool reset)
    {
        if (!model.IsPlayer)
            return;
        // Only at the end of an action, even if it had no camera; setAnim passes false because
        // another camera follows at once.
        if (reset)
            CameraManager.Instance.Machine?.ExecuteRecenterById(CAMERA_EXIT, false);
        using var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No);
        if (writer.Value.CameraLoop == 0)
            return;
        CameraManager.Instance.SwitchCameraTemplate(0, writer.Value.CameraLoop, 0);
        // With 0 a second call finds nothing to switch off.
        writer.Value.CameraLoop = 0;
    }
}
