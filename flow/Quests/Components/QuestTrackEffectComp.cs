/*
 * Gives a client buff to people whom the tracked quest names while the player is near them.
 * Scripts or quests fill trackNpcDict; Update compares distances each frame and lights or darkens
 * one person at a time, and curTrackedEntIds remembers who is lit. A change of quest or visual
 * layer darkens them all, and the next Update lights anew whoever still qualifies.
 */
using DAraz.Interface;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets those shine whom the player has to find for the quest that he follows, when he comes near.</summary>
public sealed class QuestTrackEffectComp : QuestBaseComp, IUpdate
{
    const int TRACK_EFFECT_BUFF_ID = 5005001;
    /// <summary>
    /// Two distances keep the buff from flickering at the border: somebody 9 away stays lit if he
    /// was, but is not lit anew until he is within 8.
    /// </summary>
    const float ADD_TRACK_EFFECT_BUFF_DISTANCE = 8, REMOVE_TRACK_EFFECT_BUFF_DISTANCE = 11;

    /// <summary>By quest, numbers of people in the scene.</summary>
    readonly Dictionary<int, HashSet<int>> trackNpcDict = [];
    /// <summary>
    /// Holds people of the current quest only, because Update lights no others.
    /// </summary>
    readonly HashSet<int> curTrackedEntIds = [];

    /// <summary>Off during talks.</summary>
    bool enableShowTrackEffect = true;
    int curQuestId_;

    public void AddNeedTrackNpcEnt(int questId, int entId)
    {
        if (!trackNpcDict.TryGetValue(questId, out var npcs))
            trackNpcDict.Add(questId, npcs = []);
        npcs.Add(entId);
    }

    public void RemoveNeedTrackNpcEnt(int questId, int entId)
    {
        if (!trackNpcDict.TryGetValue(questId, out var npcs) || !npcs.Remove(entId))
            return;
        // Does nothing for somebody who is not lit.
        Darken(entId);
        if (npcs.Count == 0)
            trackNpcDict.Remove(questId);
    }

    public void EnableTrackEffect(bool enable) => enableShowTrackEffect = enable;

    public override void UnInit() => OnLeaveScene();

    /// <summary>The people go with their buffs.</summary>
    public override void OnLeaveScene()
    {
        trackNpcDict.Clear();
        curTrackedEntIds.Clear();
        (curQuestId_, enableShowTrackEffect) = (0, true);
    }

    public override void OnTrackedQuestChanged(int questId)
    {
        // The same quest announced again must not put out and relight its people.
        if (questId == curQuestId_)
            return;
        curQuestId_ = questId;
        DarkenAll();
    }

    public override void OnVisualLayerChanged() => DarkenAll();

    public override void ClearDataByQuestId(int questId)
    {
        if (questId == curQuestId_)
            DarkenAll();
        trackNpcDict.Remove(questId);
    }

    public void Update(float deltaTime)
    {
        // With no quest, nobody to find or the setting off, nothing may stay lit. Repeating this
        // each frame costs little, as the set is then empty.
        if (curQuestId_ <= 0 || !trackNpcDict.TryGetValue(curQuestId_, out var npcs) || !ZSettingUtility.GetSettingValueBool(EnumSettingID.ShowTaskEffect, out _))
        {
            DarkenAll();
            return;
        }
        var isOn = enableShowTrackEffect && !CameraFrameCtrl.IsCameraState;
        foreach (var entId in npcs)
        {
            var distance = DistanceTo(entId);
            // A distance of -1, when the person or the player is missing, fits neither range: it
            // darkens those who are lit and lights nobody.
            if (curTrackedEntIds.Contains(entId))
            {
                if (!isOn || distance is < 0 or > REMOVE_TRACK_EFFECT_BUFF_DISTANCE)
                    Darken(entId);
            }
            else if (isOn && distance is >= 0 and <= ADD_TRACK_EFFECT_BUFF_DISTANCE)
            {
                ZEntityHelper.AddClientBuffToTarget(Find(entId), ZEntityMgr.Instance.PlayerEnt, TRACK_EFFECT_BUFF_ID);
                curTrackedEntIds.Add(entId);
            }
        }
    }

    /// <summary>
    /// Also turns the effect on again, so an earlier EnableTrackEffect(false) ends here. Darken
    /// takes from the set that is being walked, which modern .NET allows for Remove but not for
    /// Add.
    /// </summary>
    void DarkenAll()
    {
        enableShowTrackEffect = true;
        foreach (var entId in curTrackedEntIds)
            Darken(entId);
    }

    void Darken(int entId)
    {
        // The number is removed first, so it is forgotten even when the person has already left
        // the scene.
        if (curTrackedEntIds.Remove(entId) && Find(entId) is { } npc)
            ZEntityHelper.DeleteClientBuff(npc, TRACK_EFFECT_BUFF_ID);
    }

    /// <returns>-1 when one of them is not there</returns>
    static float DistanceTo(int entId) =>
        Find(entId) is { } npc && ZEntityMgr.Instance.PlayerEnt is { } player ? (npc.GetAttrPos() - player.GetAttrPos()).Length : -1;

    static ZEntity? Find(int entId) => ZEntityMgr.Instance.GetLevelEntity((int)EEntityType.EntNpc, entId);
}
