/*
 * Shows speech bubbles and emotes, and signs for talent, progress, singing, magnetic users and
 * revival. Control comes in two ways: the event systems call the public On methods, and LateUpdate
 * calls updateSigns, updateTalks and updateRevive while the plate is loaded. Speech needs both, as
 * OnTalk only stores it in talk_ and updateTalks shows it later. Many values come through Read,
 * whose zeros for a missing component keep the sign in question hidden.
 */
using Halvor;
using Halvor.Table;
using Orvex.Hud;
using Orvex.Module;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What people say, and signs of what they do.
partial class HudComp
{
    /// <summary>
    /// The reasons for a revival pause are looked at on each tenth frame only, so a change may show
    /// a few frames late.
    /// </summary>
    const int FramesBetweenLooks = 10;

    /// <summary>
    /// Speech that waits to be shown; null when there is none.
    /// </summary>
    OnHudTalkData? talk_;

    /// <summary>One at a time: the first of a frame.</summary>
    public void OnTalk(in OnHudTalkData data)
    {
        // An earlier talk that still waits is kept and the new one is dropped. Speech is also
        // dropped, not stored, while the plate isn't loaded, seen or allowed to talk.
        if (Enabled && isLoad_ && HudMgr.Instance.IsSeen && !IsHidden(EAttrModelType.EHudTalkSwitchMask))
            talk_ ??= data;
    }

    /// <summary>What was said while nobody could see it isn't repeated.</summary>
    void updateTalks()
    {
        if (IsHidden(EAttrModelType.EHudTalkSwitchMask))
        {
            // Takes away a bubble that already stands, as well as the talk that waits.
            HudBubbleRender.Instance.EraseTalk(compId_);
            talk_ = null;
        }
        // Here the talk is kept and tried again next frame. After a load hudPos_ is still default,
        // because LateUpdate calls updateHudPos after this method; a plate that is still fading
        // has an alpha below 255.
        if (talk_ is not { } talk || hudPos_ == default || Model.GetAttr<int>(EAttrModelType.EHudAlpha) < 255)
            return;
        // Cleared before the text is looked up, so a talk without text or without a place in the
        // layout is dropped, not tried again each frame.
        talk_ = null;
        var (text, time) = TextOf(talk);
        if (string.IsNullOrEmpty(text) || !hudShowInfosDic_.TryGetValue(EHudTitleType.EBubble, out var info))
            return;
        HudBubbleRender.Instance.ShowTalk(compId_, text, time, talk.Duration, talk.TalkType, info.Groups, getHudPosFunc_);
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    /// <summary>
    /// Only chat bubbles bring a count time from their row; the others return 0. An unknown id
    /// gives a null text, which makes the caller drop the talk.
    /// </summary>
    static (string? Text, float CountDown) TextOf(in OnHudTalkData talk)
    {
        switch (talk.TalkType)
        {
            case EHudTalkType.ChatBubble:
                if (!ChatBubbleBase.Rows.TryGetValue(talk.CfgId, out var row))
                    return default;
                // A FloatParam of -1 means there is no number to fill in. Otherwise {0} becomes
                // the number rounded to one decimal, so 2.34 is written as 2.3.
                return (Mathf.Approximately(talk.FloatParam, -1) ? row.Content : row.Content.Replace("{0}", MathF.Round(talk.FloatParam, 1).ToString()), row.CountTime);
            case EHudTalkType.Skill:
                return (SkillTableBase.Rows.TryGetValue(talk.CfgId, out var skill) ? skill.SkillTalk : null, 0);
            default:
                return (talk.StringParam, 0);
        }
    }

    public void OnCharEmote(int emoteId)
    {
        if (Title is not { } title || !hudShowInfosDic_.TryGetValue(EHudTitleType.ECharEmote, out var info) || !ChatStickersTableBase.Rows.TryGetValue(emoteId, out var row))
            return;
        title.PushEmote(row.Res, info.Groups);
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    /// <summary>How many hold on to it, of how many that may.</summary>
    public void OnMagneticUseCnt()
    {
        var users = Read<AttrMagneticUserCntComponent>();
        // A maximum of 0 also stands for an entity without the component, and hides the number.
        Show(EHudTitleType.EMagneticNumber, users.MaxValue > 0, users.MaxValue > 0 ? string.Format(StringPoolManager.Lang("MagneticNumber"), users.Value, users.MaxValue) : null);
    }

    /// <summary>What changes without anybody telling.</summary>
    void updateSigns()
    {
        // The content is "down" for no talent too, but isShowTalent has then already made the flag
        // false.
        Show(EHudTitleType.ETalentTag, isShowTalent(), Talent == EHudTalent.Up ? "up" : "down");
        Show(EHudTitleType.EEntityProgress, isShowEntityProgress());
        Show(EHudTitleType.ESingGuide, isShowSingGuide());
    }

    EHudTalent Talent => Read<TalentComponent>().Value;

    /// <summary>
    /// On characters the sign is bound to the rules for team blood, so only team mates outside the
    /// main cities have it.
    /// </summary>
    bool isShowTalent() => Talent != EHudTalent.None && (Model.EntType != EEntityType.EntChar || isShowTeamBlood());

    /// <summary>In towns nobody needs to know how the team is.</summary>
    bool isShowTeamBlood()
    {
        if (Model.IsPlayer || Model.Host?.GetCampWithPlayer() != ECampRelation.Team)
            return false;
        // While ToSceneId is set it counts instead of the current scene, so the rule follows the
        // place the player is heading for.
        var scene = SceneMgr.Instance.ToSceneId is var next and not 0 ? next : SceneMgr.Instance.SceneId;
        return !ZGlobalMgr<Global>.Instance.MainCitySceneIDs.Contains(scene);
    }

    /// <summary>Also one that is about to fill.</summary>
    bool isShowEntityProgress() => (Model.EntType != EEntityType.EntNpc || HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.ENpcDistance))
        && Read<EntityProgressComponent>() is { Value: > 0 } or { Value: 0, Speed: not 0 };

    float getEntityProgressValue() => Read<EntityProgressComponent>().Value;

    bool isShowSingGuide() => Read<SingGuideComponent>().MaxValue != 0;

    /// <summary>
    /// With Value 3 of MaxValue 4 a forward bar is at 0.75, a backward one at 0.25. The test for 0
    /// keeps a missing component from causing a division by zero.
    /// </summary>
    float getSingleGuideValue() => Read<SingGuideComponent>() is { MaxValue: not 0 } bar ? bar.Forward ? bar.Value / bar.MaxValue : 1 - bar.Value / bar.MaxValue : 0;

    /// <summary>All zeros for what the entity doesn't have.</summary>
    T Read<T>() where T : struct => Model.Host is { } host && host.PureComponents.Has<T>() ? host.PureComponents.Get<T>() : default;

    public void OnReviveChange(bool isDead)
    {
        if (Model.EntType != EEntityType.EntChar)
            return;
        // A false isDead hides the marker whatever the attributes say; a true one must still pass
        // isShowRevive.
        var isShown = isDead && isShowRevive();
        Show(EHudTitleType.ERevive, isShown);
        // Those who help make progress meanwhile.
        if (isShown && hudShowInfosDic_.TryGetValue(EHudTitleType.ERevive, out var info))
            updateRevive(info.Groups);
    }

    /// <summary>Whoever lies there himself sees a marker only if others can make progress with him.</summary>
    bool isShowRevive() => Model.Host is { EntType: EEntityType.EntChar } host && host.GetAttr<long>(EAttrType.AttrDeadTime) != 0
        && host.GetAttrState() == (int)EActorState.ActorStateDead && host.GetAttrDeathType() != (int)EDeathType.EDeathTypeDrowning
        && (!Model.IsPlayer || ZInteractionMgr.Instance.TryGetReviveConfig(host, out _, out var row) && row.ProgressParam.Length > 0);

    void updateRevive(HudLayoutGroups groups)
    {
        // Without a revive row nothing is added. A progress of -1 tells the renderer that this row
        // has no progress, as distinct from 0, where nobody has begun.
        if (ZInteractionMgr.Instance.TryGetReviveConfig(Model.Host, out var totalTime, out var row))
            HudReviveRender.Instance.AddRevive(compId_, Model.Host!.GetAttr<long>(EAttrType.AttrDeadTime), totalTime,
                row.ProgressParam.Length > 0 ? Model.Host.GetReviveProgress() : -1, isRevivePause(), groups, getHudPosFunc_);
    }

    void updateRevive()
    {
        // Without a marker GetRevive gives null, and then isRevivePause isn't evaluated either.
        if (Time.FrameCount % FramesBetweenLooks == 0)
            HudReviveRender.Instance.GetRevive(compId_)?.SetWait(isRevivePause());
    }

    /// <summary>Nobody may help for now: it was done too often, or a boss still fights.</summary>
    bool isRevivePause() => !ZInteractionMgr.Instance.IsReviveCntEnough(Model.Host) || !ZInteractionMgr.Instance.IsDungeonCanRevive()
        || ZInteractionMgr.Instance.TryGetReviveConfig(Model.Host, out _, out var row) && row.IsBossCanRevive == 0 && !ZEntityMgr.Instance.CheckBossBattleComplete();
}
