/*
 * Directs the models of the people who talk in a cutscene. It keeps no state of its own: the
 * models belong to the flow and are looked up by speaker id each time. A speaker whose model is
 * not there is passed over without an error, so Load has to finish before Bind, Play, Speak or
 * Swing can have an effect. Play starts the timeline and sends each speaker through Act, which
 * sets clips, feeling and idle and ends with the gaze in Look. A null list of speakers counts as
 * an empty one.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>People who take part in a cutscene while they talk: their models come from the flow and get their places, clips and looks here.</summary>
static class CutSpeakers
{
    /// <summary>
    /// Marks a missing person in id and a missing place in bindIndex. 0 is a valid id, so the test
    /// must be against -1 and not for numbers above 0.
    /// </summary>
    const int Nobody = -1;
    /// <summary>
    /// Speech without a voice is reckoned at 20 letters a second and at least half a second, before
    /// Speak doubles the result.
    /// </summary>
    const float ActionFade = 0.2f, LettersPerSecond = 20, ShortestSpeech = 0.5f;

    public static bool IsOnStage(CutDialogueSpeakerRes speaker) => speaker.id != Nobody && speaker.bindIndex != Nobody;

    public static async VeltTask Load(EPFlow flow, List<CutDialogueSpeakerRes>? speakers, ZCancelSource cancelSource)
    {
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker))
                await flow.LoadModel(speaker.id, cancelSource);
    }

    /// <summary>Clips that are sure to be needed.</summary>
    public static void Expect(EPFlow flow, List<CutDialogueSpeakerRes>? speakers)
    {
        // Both idle clips are named, since the choice between them falls only later, in Act.
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker))
                foreach (var clip in (ReadOnlySpan<string?>)[speaker.idleAnimation, speaker.maleIdleAnimation, SpeakerLooks.Choose(speaker.id, null, null, true)])
                    if (!string.IsNullOrEmpty(clip))
                        flow.AddPreloadAnim(clip);
    }

    /// <summary>Gives the speakers their parts.</summary>
    public static void Bind(EPFlow flow, TimelineController controller, Vector3 place, Vector3 angles, List<CutDialogueSpeakerRes>? speakers)
    {
        controller.Transform.SetPositionAndRotation(place, Quaternion.Euler(angles));
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker) && flow.GetModel(speaker.id) is { } model)
                controller.BindDialogueModel(speaker.bindIndex, model);
    }

    /// <summary>Begins the cutscene, or goes on with it where the same people stay.</summary>
    public static void Play(EPFlow flow, int cutscene, bool isOther, List<CutDialogueSpeakerRes>? speakers)
    {
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker))
                flow.GetModel(speaker.id)?.SetAttrGoLayer(ZLayerUtils.LAYER_NPC);
        // The speakers act in a second loop because Look needs this answer, which is there only
        // once the timeline has been started.
        var isNew = flow.PlayCutDialogueTimeline(cutscene, isOther);
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker) && flow.GetModel(speaker.id) is { } model)
                Act(flow, speaker, model, speakers!, isNew);
    }

    /// <summary>
    /// Needs the whole list besides the speaker, because lookatSpeaker is a position in it.
    /// </summary>
    static void Act(EPFlow flow, CutDialogueSpeakerRes speaker, ZModel model, List<CutDialogueSpeakerRes> speakers, bool isNew)
    {
        // Without actions the base animation is left as it is.
        if (speaker.actionList is { Count: > 0 } actions)
        {
            var clips = ZList<string>.Rent();
            foreach (var clip in actions)
                clips.Add(clip);
            // disableActionFade makes the clip start at once, with a fade of 0 in place of 0.2.
            // The last argument is true for speaker 0 alone.
            model.SetAttrAnimBase(AnimBaseData.Rent(clips, speaker.disableActionFade ? 0 : ActionFade, -1, null, false, speaker.id == 0));
            ZList<string>.Return(ref clips!);
        }
        model.SetAttrEmoteInfo(SpeakerLooks.Feeling(speaker.id, speaker.emo), -1, true, dialogMode: true);
        // Where the flow finds no idle clip, the override that the model already has stays.
        if (flow.GetCutIdleAnim(speaker.id, speaker.idleAnimation, speaker.maleIdleAnimation) is { Length: > 0 } idle)
            model.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(idle, EAnimBase.EIdle, 0));
        Look(flow, speaker, model, speakers, isNew);
        // Comes last, so that one check covers all the attributes set above.
        model.CheckAttrChanged();
    }

    /// <summary>The voice of a line, and the lips of those who say it; without a voice the lips go on for as long as one would speak.</summary>
    public static void Speak(EPFlow flow, CutDialogueContentRes line)
    {
        // A line must have content; null would throw at the next use.
        var said = line.content!;
        ReadOnlySpan<int> talkers = [said.talkerId, said.talker2Id, said.talker3Id];
        if (!string.IsNullOrEmpty(said.sonvex))
            flow.PlayVoice(said.sonvex, talkers);
        // 40 letters give 40 / 20 = 2, doubled to 4 seconds. 5 letters give 0.25, raised to 0.5
        // and doubled to 1 second, which is also what a missing text gets. Normalize joins a
        // letter and its accent where one character exists for both, so that they count once.
        var seconds = Math.Max((EPFlowCallLuaBridge.Text(said.contentId, said.content)?.Normalize().Length ?? 0) / LettersPerSecond, ShortestSpeech) * 2;
        // Speakers who are silent in this line are set too, so that their lips do not go on from
        // the line before. With a voice the time is 0 and the sound's name is handed over instead.
        foreach (var speaker in line.speakerList ?? [])
            if (IsOnStage(speaker) && flow.GetModel(speaker.id) is { } model)
                if (said.disableLip || !talkers.Contains(speaker.id))
                    model.SetAttrLipData();
                else if (string.IsNullOrEmpty(said.sonvex))
                    model.SetAttrLipData(seconds);
                else
                    model.SetAttrLipData(0, said.sonvex);
    }

    /// <summary>Their hair and clothes swing again once they have come to rest.</summary>
    public static void Swing(EPFlow flow, List<CutDialogueSpeakerRes>? speakers)
    {
        // ignoreCompare has the value set even where it is already true.
        foreach (var speaker in speakers ?? [])
            if (IsOnStage(speaker) && flow.GetModel(speaker.id) is { } model)
                model.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, true, ignoreCompare: true);
    }

    static void Look(EPFlow flow, CutDialogueSpeakerRes speaker, ZModel model, List<CutDialogueSpeakerRes> speakers, bool isNew)
    {
        // A case whose guard fails matches nothing and leaves the gaze as the line before set it.
        switch (speaker.lookatType)
        {
            // lookatSpeaker is a position in the list and not an id: 1 means the second speaker. A
            // position outside the list gives null, and then this case does not apply, just as
            // when the other model is not loaded.
            case LookatType.Character when !string.IsNullOrEmpty(speaker.lookatPoint) && speakers.ElementAtOrDefault(speaker.lookatSpeaker) is { } other && flow.GetModel(other.id) is { } seen:
                Open(model);
                ZModelHelper.SetLookAtModel(model, seen.ModelUuid, speaker.lookatPoint, isNew);
                break;
            case LookatType.Position:
                Open(model);
                ZModelHelper.SetLookAtPos(model, speaker.lookatPosition, true);
                break;
            case LookatType.Null:
                model.FireEvent(EEventLocalType.LookAtEnable, false);
                break;
            // Without a main camera the gaze stays unchanged.
            case LookatType.Camera when CameraManager.Instance.MainCamTrans is { } camera:
                Open(model);
                ZModelHelper.SetLookAtTransform(model, camera, true, true);
                break;
        }

        static void Open(ZModel model)
        {
            // Switched on each time, since an earlier line may have switched it off through
            // LookatType.Null.
            model.FireEvent(EEventLocalType.LookAtEnable, true);
            model.SetAttr(EAttrModelType.EModelForceLook, true);
        }
    }
}
