using DAraz.Pool.Collections;
using Halvor.Table;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using Zproto;
using Halvor;

namespace Orvex.ZGame;

// What comes with an action: a look, a sound, a thing in the hand. All of it goes again.
partial class ModelActionEmoteSystem
{
    const float BodyWeight = 0.01f, LeastSize = 0.1f, MostSize = 10;

    static void onActionStart(ZModel model)
    {
        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        model.SetAttrLookAtWeights(-1, action.LookAtBodyWeight, -1, -1, -1);
        if (!string.IsNullOrEmpty(action.Audio))
            model.Host?.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(action.Audio, false));
        if (!action.IsUpper)
            model.SetAttrAnimUpper(null);
        else if (!action.IsForceUpper)
            PlayDefault(model);
        Mount(model, action);
    }

    static void Mount(ZModel model, in ModelAttrActionInfoComponent action)
    {
        model.SetAttrModelActionMount("", default, default, 0, EActionMountType.Default);
        if (action.MountId == 0 || !EmoteAccessoryTableBase.GetTable(false)!.TryGetValue(action.MountId, out var thing))
            return;
        // The size comes from another player.
        var scale = action.MountSize != 0 && thing.DefaultSize > 0 ? Math.Clamp(action.MountSize / thing.DefaultSize / 100, LeastSize, MostSize) : 1;
        model.SetAttrModelActionMount(thing.ModelPath, At(thing.Postion), At(thing.Rotation), scale, (EActionMountType)thing.Type);

        static Vector3 At(NumberArray numbers) => numbers.Length < 3 ? default : new(numbers[0], numbers[1], numbers[2]);
    }

    static void resetAction(ZModel model)
    {
        clearAnimUpper(model);
        clearCamera(model, true);
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            ref var action = ref writer.Value;
            (action.ActionId, action.LongName, action.StartTime, action.ActionEmoteId, action.ReplaceActionEmote, action.Movable, action.CurIdx) = (0, null, 0, 0, false, false, -1);
            ZList.Return(ref action.Clips);
        }
        var state = model.Host?.StateMachine?.CurrentState;
        if (state is null or EActorState.ActorStateAction)
            model.SetAttr(EAttrModelType.EModelAnimIKType, 0);
        model.SetAttrLookAtWeights(-1, BodyWeight, -1, -1, -1);
        model.SetAttr(EAttrModelType.EModelAnimPersistTime, -1f);
        model.SetAttrModelActionMount("", default, default, 0, EActionMountType.Default);
        if (model.IsPlayer && state == EActorState.ActorStateAction)
            model.Host!.GetComponent<CtrlCompBase>()?.ForceSwitchState(EActorState.ActorStateDefault);
        else if (state is null or EActorState.ActorStateAction)
            PlayDefault(model);
    }

    static void PlayDefault(ZModel model) =>
        model.SetAttrAnimBase(AnimBaseData.Rent(model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState) is not 0 and var state ? (EAnimBase)state : EAnimBase.EIdle, -1, default));

    /// <summary>Unless the arms do something else by now.</summary>
    static void clearAnimUpper(ZModel model)
    {
        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        if (action is not { IsUpper: true, Clips: { } clips } || model.GetAttrAnimUpper() is not { clipNames.Count: > 0 } playing)
            return;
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
        using var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No);
        if (writer.Value.CameraLoop == 0)
            return;
        CameraManager.Instance.SwitchCameraTemplate(0, writer.Value.CameraLoop, 0);
        writer.Value.CameraLoop = 0;
    }
}
