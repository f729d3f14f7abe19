/*
 * Sets and reads what a model performs: its action, its emote and the movement of its lips, each
 * in a component of its own. The emote depends on the action, because SetAttrEmoteInfo settles
 * which of the requested, the action's and the default emote is shown, and keeps notes for that in
 * the action component. Writing an emote clears the lip data, so speech has to be set after the
 * emote. Models without the component in question are passed over, and a start time of 0 means the
 * current frame.
 */
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What a model acts out with its body and its face. An emote asked for by name goes before that of the action, and the default emote fills in.
public static partial class EntityAttrExtensions
{
    /// <summary>
    /// An action may be known by its id or only by its name, so either is enough.
    /// </summary>
    public static bool GetAttrActionInfoHasAction(this ZModel model) =>
        model.PureComponents.Has<ModelAttrActionInfoComponent>()
        && Action(model) is { ActionId: >= 1 } or { LongName.Length: > 0 };

    /// <summary>
    /// Adds up each clip once, however often it loops; without clips the time is 0.
    /// </summary>
    public static float GetAttrActionInfoTotalTime(this ZModel model)
    {
        var time = 0f;
        if (model.PureComponents.Has<ModelAttrActionInfoComponent>() && Action(model).Clips is { } clips)
            foreach (var clip in clips)
                time += clip.Length;
        return time;
    }

    /// <summary>Where the action is; one that is held stands still.</summary>
    public static float GetAttrActionInfoPassedTime(this ZModel model)
    {
        if (!model.PureComponents.Has<ModelAttrActionInfoComponent>())
            return 0;
        ref readonly var action = ref Action(model);
        // From 0 on this is the second at which the action is held, so it is the answer itself.
        if (action.PersistTime >= 0)
            return action.PersistTime;
        var time = 0f;
        // Adds the full length of the clips before the current one, then the place within the
        // current one, which may have looped. With lengths 2 and 3, CurIdx 1 and 4 seconds passed
        // in it, that is 2 + 4 % 3 = 3. A clip of length 0 adds nothing, as the remainder would be
        // NaN; missing clips end the loop at once.
        for (var i = 0; i <= action.CurIdx && i < action.Clips?.Count; i++)
        {
            var length = action.Clips[i].Length;
            time += i < action.CurIdx ? length : length == 0 ? 0 : action.CurIdxPassedTime % length;
        }
        return time;
    }

    /// <summary>Begins an action; without an id and a name it ends the one that runs.</summary>
    /// <param name="normalizeTime">where in the action to begin, as a share of it</param>
    /// <param name="persistTime">from 0 on the action is held there, in seconds</param>
    public static void SetAttrActionInfo(
        this ZModel? model, int actionId, bool syncServer = false, float normalizeTime = 0, float persistTime = -1, bool ignoreAnimLoop = false, double startTime = 0,
        bool asWholeCycle = false, string? longName = null, bool isDanceTogether = false, bool notifyNow = false, int mountId = 0, int mountSize = 0)
    {
        var isEnd = actionId < 1 && string.IsNullOrEmpty(longName);
        // Ending when nothing runs returns early, so it neither writes nor publishes.
        if (model?.PureComponents.Has<ModelAttrActionInfoComponent>() != true || isEnd && !model.GetAttrActionInfoHasAction())
            return;
        using var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(notifyNow ? WriteNotify.Now : WriteNotify.Delay);
        // All fields are set anew, so nothing of the last action remains, its emote and the note
        // of a replacement included. An action begun by name alone is not synced to the server,
        // though an ending can be. Animation loops are ignored for a whole cycle, on request, or
        // when the player is in the camera state.
        ref var action = ref writer.Value;
        (action.ActionId, action.LongName, action.SyncServer, action.IsDanceTogether) = (actionId, longName, syncServer && (isEnd || actionId > 0), isDanceTogether);
        (action.NormalizedTime, action.PersistTime, action.StartTime) = (normalizeTime, persistTime, OrNow(startTime));
        (action.IgnoreAnimLoop, action.AsWholeCycle) = (asWholeCycle || ignoreAnimLoop || model.IsPlayer && CameraFrameCtrl.IsCameraState, asWholeCycle);
        (action.ActionEmoteId, action.ReplaceActionEmote, action.MountId, action.MountSize) = (0, false, mountId, mountSize);
        if (model.IsPlayer)
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeActionId, 0));
    }

    /// <summary>Whether the player may walk off in the middle of its action.</summary>
    public static bool GetAttrActionIsMovable(this ZModel model) =>
        model.IsPlayer && model.Host?.StateMachine.CurrentState == EActorState.ActorStateAction && model.PureComponents.Has<ModelAttrActionInfoComponent>()
        && Action(model) is { ActionId: >= 1, Movable: true, PersistTime: < 0 };

    /// <param name="isFixed">the emote stays until another one comes</param>
    /// <param name="fromShowInfo">the emote belongs to the action that runs</param>
    public static void SetAttrEmoteInfo(
        this ZModel? model, int emoteId, float lastInterval = 0, bool isBlinkEyeTimeOffset = false, bool fromShowInfo = false, double startTime = 0,
        bool notifyNow = false, bool dialogMode = false, bool isFixed = false)
    {
        if (model?.PureComponents.Has<ModelAttrEmoteInfoComponent>() != true)
            return;
        // An emote of the action overrides the caller's interval, as the default emote does
        // further down.
        if (fromShowInfo && emoteId >= 1)
            lastInterval = -1;
        // While an action runs, its component remembers the action's own emote and whether a
        // requested one has replaced it. If the action has emote 5 and 8 is requested, 8 is shown;
        // a later request of 0 clears the replacement and brings 5 back.
        if (model.GetAttrActionInfoHasAction())
        {
            if (fromShowInfo)
            {
                // The action taking its emote away does not disturb an emote that is being held.
                if (emoteId <= 0 && model.GetAttrEmoteInfoPersistTime() >= 0)
                    return;
                // Stored even if a requested emote hides it, because it is needed once that one
                // ends.
                model.SetAttrActionInfoActionEmoteId(emoteId);
                if (model.GetAttrActionInfoReplaceActionEmote())
                    return;
            }
            else
            {
                model.SetAttrActionInfoReplaceActionEmote(emoteId >= 1);
                if (emoteId < 1)
                    emoteId = model.GetAttrActionInfoActionEmoteId();
            }
        }
        // Nothing requested and nothing from the action leaves the default emote. If that is
        // already showing, the method returns so that it does not start over.
        if (emoteId <= 0)
        {
            emoteId = model.GetAttrDefaultEmote();
            if (emoteId == model.GetAttrEmoteInfoEmoteId())
                return;
            if (emoteId != 0)
                lastInterval = -1;
        }
        using var writer = model.PureComponents.Write<ModelAttrEmoteInfoComponent>(notifyNow ? WriteNotify.Now : WriteNotify.Delay);
        ref var emote = ref writer.Value;
        (emote.EmoteId, emote.LastInterval, emote.IsBlinkEyeTimeOffset) = (emoteId, lastInterval, isBlinkEyeTimeOffset);
        (emote.DialogMode, emote.StartTime, emote.IsFixed) = (dialogMode, OrNow(startTime), isFixed);
        // Speech set for the previous emote does not go on under the new one.
        model.ClearLipData();
    }

    public static bool GetAttrEmoteInfoInFixedEmote(this ZModel model) =>
        model.PureComponents.Has<ModelAttrEmoteInfoComponent>() && model.PureComponents.Get<ModelAttrEmoteInfoComponent>() is { IsFixed: true, EmoteId: > 0 };

    public static void SetAttrDefaultEmote(this ZModel model, int emoteId)
    {
        if (!model.PureComponents.Has<ModelAttrDefaultEmote>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrDefaultEmote>();
        var old = writer.Value.Value;
        writer.Value.Value = emoteId;
        // Only a face that shows the old default is refreshed; any other emote stays. The new
        // default is stored before the call, because SetAttrEmoteInfo(0) may ask for it.
        if (emoteId != old && model.GetAttrEmoteInfoEmoteId() == old)
            model.SetAttrEmoteInfo(0);
    }

    /// <summary>Moves the mouth to recorded speech, or without any for some seconds.</summary>
    public static void SetAttrLipData(this ZModel model, float fakeDuration = 0, string? bakeDataAddr = null, bool notifyNow = false, double startTime = 0)
    {
        if (!model.PureComponents.Has<ModelAttrLipDataComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrLipDataComponent>(notifyNow ? WriteNotify.Now : WriteNotify.Delay);
        ref var lip = ref writer.Value;
        // Without an address the mouth only pretends to speak, and only then does fakeDuration
        // count.
        var isFake = string.IsNullOrEmpty(bakeDataAddr);
        (lip.BakeDataAddr, lip.FakeDuration) = (bakeDataAddr, isFake ? fakeDuration : 0);
        // With neither speech nor a duration there is nothing to play, and the start stays 0
        // instead of becoming the current frame. The progress fields below are reset so that new
        // speech begins at its start.
        lip.StartTime = isFake && fakeDuration <= 0 ? 0 : OrNow(startTime);
        (lip.BakeDataLoaded, lip.BakeDataCurMouthType, lip.BakeDataNextStartTime, lip.BakeDataNextPosition, lip.BakeDataEnd) = (false, 0, 0, 0, false);
    }

    public static void ClearLipData(this ZModel model)
    {
        if (model.PureComponents.Has<ModelAttrLipDataComponent>())
            model.PureComponents.Get<ModelAttrLipDataComponent>().Dispose();
    }

    /// <summary>
    /// Returned by reference to spare a copy of a large struct. Callers check that the component is
    /// there first.
    /// </summary>
    static ref readonly ModelAttrActionInfoComponent Action(ZModel model) => ref model.PureComponents.Get<ModelAttrActionInfoComponent>();

    /// <summary>
    /// Because 0 stands for now, callers can leave the start time out.
    /// </summary>
    static double OrNow(double startTime) => ZMathExtension.DoubleEquals(startTime, 0) ? ZTimeUtils.FrameTime : startTime;
}
