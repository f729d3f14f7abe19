/*
 * Keeps the quest icon and talk state of people by their table row, and passes bubbles and
 * animations to entities in the scene. Icons and states are stored before their event is
 * published, so a listener that asks back gets the new value. ClearAllQuestData forgets the icons
 * but not the talk states, which stay until ClearNpcQuestTalkState or UnInit.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What people show and say for a quest.
partial class QuestMgr
{
    /// <summary>By their rows in the table of people.</summary>
    readonly Dictionary<int, string> npcQuestIconDict_ = [];
    readonly Dictionary<int, ENpcQuestTalkState> npcQuestTalkStateDict_ = [];

    /// <summary>Nothing takes the icon away.</summary>
    public void SetNpcQuestIcon(int npcId, string? path)
    {
        if (string.IsNullOrEmpty(path))
            npcQuestIconDict_.Remove(npcId);
        else
            npcQuestIconDict_[npcId] = path;
        var icons = GlobalBroker.GetPublisher<OnQuestIconEvent>();
        // Icons are kept by table row but shown on entities, and several in the scene can share a
        // row, so each match gets its own event. Those with EntId 0 are skipped.
        foreach (var npc in ZEntityMgr.Instance.NpcDict.Values)
            if (npc.EntId != 0 && SceneConfigMgr.Instance.TryGetNpcEntity(npc.EntId, out var place, true) && place.Id == npcId)
                icons.Publish(new(npc, path));
    }

    public string GetNpcQuestIconByNpcId(int npcId) => npcQuestIconDict_.GetValueOrDefault(npcId, "");

    /// <summary>Whether somebody talks because of a quest, or does not.</summary>
    public void SetNpcQuestTalkState(int npcId, ENpcQuestTalkState state)
    {
        // Somebody without an entry has the enum's default state, so setting that for him stores
        // nothing and sends no event.
        if (GetNpcQuestTalkState(npcId) == state)
            return;
        npcQuestTalkStateDict_[npcId] = state;
        TellOfTalks();
    }

    public void ClearNpcQuestTalkState()
    {
        if (npcQuestTalkStateDict_.Count == 0)
            return;
        npcQuestTalkStateDict_.Clear();
        TellOfTalks();
    }

    public ENpcQuestTalkState GetNpcQuestTalkState(int npcId) => npcQuestTalkStateDict_.GetValueOrDefault(npcId);

    static void TellOfTalks() => GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHasDialog, 0));

    public void SetModelBubble(long uid, int bubbleId, float duration)
    {
        if (Find(uid, "SetNpcBubble") is { } speaker)
            GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(OnHudTalkEvent.Default with
            {
                Target = speaker,
                TalkData = OnHudTalkData.Default with { CfgId = bubbleId, Duration = duration, TalkType = EHudTalkType.ChatBubble },
            });
    }

    /// <summary>
    /// The entity is looked up before the clip name is checked, so when both are wrong only the
    /// missing entity is logged. Without a model, ?. also skips the argument, and no animation data
    /// is rented.
    /// </summary>
    public void SetModelAnimation(long uid, string? clipName)
    {
        if (Find(uid, "SetNpcAnimation") is not { } actor)
            return;
        if (string.IsNullOrEmpty(clipName))
            ZDebug.LogError("当前任务步骤播放的动画名称为空");
        else
            actor.Model?.SetAttrAnimBase(AnimBaseData.Rent(clipName, -1, 0));
    }

    /// <summary>
    /// Logs a missing entity itself, under the given purpose, so callers just stop on null. The
    /// orders to the minds use it too.
    /// </summary>
    static ZEntity? Find(long uid, string purpose)
    {
        if (ZClientEntityMgr.Instance.TryGetEntity(uid, out var entity))
            return entity;
        ZDebug.LogError($"[{purpose}]entity:{uid} not exists");
        return null;
    }

    /// <summary>Who stands still can gesture while he talks.</summary>
    public bool CheckPlayerCanPlayTalkingAnims() => ZEntityMgr.Instance.PlayerEnt?.Model?.AnimComp?.ControllerState.baseStateEnum == EAnimBase.EIdle;

    public void PlayerPlayAnims(string[]? anims)
    {
        // Both checks come before the list is rented, so leaving here has nothing to give back.
        if (anims is not { Length: > 0 } || ZEntityMgr.Instance.PlayerEnt?.Model is not { } model)
            return;
        var names = ZList<string>.Rent();
        foreach (var name in anims)
            names.Add(name);
        var data = AnimBaseData.Rent(names, -1, -1, null);
        data.checkGender = true;
        model.SetAttrAnimBase(data);
        // Given back only after the animation has been handed to the model.
        ZList<string>.Return(ref names!);
    }

    public void OnEpisondedStart(int episodeId) => CallLuaBridge.SendEvent("SHOW_EPISOND_UI", episodeId, true);

    public void OnEpisondedEnd(int episodeId) => CallLuaBridge.SendEvent("SHOW_EPISOND_UI", episodeId, false);
}
