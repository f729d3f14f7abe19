/*
 * Turns what happens in a fight into numbers, tips, tags and bars over an entity. Damage becomes a
 * number at once, while buff tips wait in a short queue that updateBuffTips empties one by one,
 * and a change of health only sets a flag that updateBlood acts on later. For monsters,
 * updateMonster derives from the attributes which bars are shown, and the combat tag and the break
 * bar follow when the combat state changes. The bars take their values from getCurBloodData and
 * getCurUnBreak, both when they are pushed and when they are refreshed.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Hud;
using Orvex.Util;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Health, blows and what monsters are up to.
partial class HudComp
{
    const int PreyOfOthers = 2, MostTips = 3;

    /// <summary>
    /// Keyed by the bone's name, by which getPartPos finds the place again.
    /// </summary>
    readonly Dictionary<string, BoneTransformBinder> partBindDict_ = [];
    readonly Queue<OnHudBuffTipsData> buffTips = [];
    readonly HudSpread spread = new();
    double lastBuffTipsTime_;
    bool isBloodStale_;

    public void OnDamageTotal(long totalDamage)
    {
        if (CanShowNumbers)
            ShowNumber(new() { Number = totalDamage, Pos = NumberPlace }, EHudNumberEffectType.ETotalDamage, default);
    }

    public void OnDamage(in HudEventDamageData evt)
    {
        // Simple models get no single numbers, though OnDamageTotal still shows their sum.
        if (!CanShowNumbers || Model.ModelType == EModelType.ESimple)
            return;
        var (type, isBlock) = HudUtility.GetHudNumEffect(evt.IsFromPlayer, evt.DamageMode, evt.DamageType, evt.DamageTypeFlag, evt.HudType == EDamageHudType.EAddUp, evt.IsLucky);
        // What others do to each other stays in the background.
        if (type == EHudNumberEffectType.EStrike && !Model.IsPlayer)
            type = EHudNumberEffectType.ENone;
        var number = new HudNumberParam { Number = evt.DamageValue, Pos = spread.PlaceOf(evt) };
        (number.Tag.IsBlock, number.Tag.IsLuck) = (isBlock, evt.IsLucky);
        // A default place counts as none.
        if (number.Pos == default)
            number.Pos = NumberPlace;
        // Comes after the choice of type, so it overrides that, EStrike or not; the tags for block
        // and luck stay as they are.
        if (evt.IsRainbow)
            (number.Number, type) = (NinesOf(evt.DamageValue), EHudNumberEffectType.ERainBowSkill);
        ShowNumber(number, type, evt);
    }

    bool CanShowNumbers => Enabled && HudMgr.Instance.IsSeen && !IsHidden(EAttrModelType.EHudNumberSwitchMask);

    /// <summary>
    /// The plate's place if it is known, else the model's own, else the origin.
    /// </summary>
    Vector3 NumberPlace => hudPos_ != default ? hudPos_ : Model.ModelGoComp?.Position ?? default;

    static void ShowNumber(in HudNumberParam number, EHudNumberEffectType type, in HudEventDamageData evt)
    {
        var request = ZObjectPool<HudNumberAddParam>.Shared.Rent();
        (request.HudParam, request.EffectType, request.DamageType) = (number, type, evt.HudType);
        // The event's P1 to P3 change their meaning with its type: for EAddUp only P1 is read, and
        // otherwise they are a count and two frames.
        if (evt.HudType == EDamageHudType.EAddUp)
            request.Param1 = evt.P1;
        else
            (request.SubCount, request.MiniFrame, request.MaxFrame) = (evt.P1, evt.P2, evt.P3);
        // Hands the rented request over without waiting for the result, so nothing here may touch
        // it afterwards.
        HudNumberRender.Instance.AddHudNumber(request).Forget();
    }

    /// <summary>As many nines as the number has digits.</summary>
    internal static long NinesOf(long number)
    {
        // 0 stays 0, and negative numbers give positive nines. 4807 goes to 480, 48 and 4 while
        // the nines grow from 9 to 99, 999 and 9999. Up to eighteen digits the nines fit into a
        // long.
        long nines = number == 0 ? 0 : 9;
        for (; number is < -9 or > 9; number /= 10)
            nines = nines * 10 + 9;
        return nines;
    }

    /// <summary>In a long fight only the newest are worth telling.</summary>
    public void OnBuffTips(in OnHudBuffTipsData tips)
    {
        if (!Enabled || !HudMgr.Instance.IsSeen || hudPos_ == default)
            return;
        // Makes room before adding, so at most three wait: a fourth pushes out the oldest.
        while (buffTips.Count >= MostTips)
            buffTips.Dequeue();
        buffTips.Enqueue(tips);
    }

    void updateBuffTips()
    {
        if (buffTips.Count == 0 || ZTimeUtils.FrameTime - lastBuffTipsTime_ < ZGlobalMgr<Global>.Instance.BuffHudTipsTime)
            return;
        // The time and the tip are spent before the camera and the model are looked for, so a tip
        // without them is dropped and not put off.
        lastBuffTipsTime_ = ZTimeUtils.FrameTime;
        var tip = buffTips.Dequeue();
        if (HudMgr.Instance.GetHudMainCamera() is not { } camera || Model.ModelGoComp is not { } go)
            return;
        // Beside the body: monsters are tall, so at their feet.
        var share = Model.EntType switch { EEntityType.EntMonster => 0.1f, EEntityType.EntChar => 0.5f, _ => 0 };
        // A character 2 high gets its tip 1 above its position, a monster of that height only 0.2;
        // the others use the plate's place.
        var place = share > 0 ? go.Position + Vector3.Up * (share * Model.GetAttrGoNormalHeight()) : hudPos_;
        HudBuffTipsRender.Instance.AddHudBuffTips(tip.IsUp, tip.Icon, tip.Tips, place + camera.Transform.Right * Model.GetAttrGoRadius(), tip.IsNormal);
    }

    /// <summary>
    /// Only marks the bar, so that many hits before the next updateBlood cost one refresh.
    /// </summary>
    public void OnHpChanged() => isBloodStale_ = true;

    /// <summary>At the end of the frame: who comes back to life has health before he has left his death.</summary>
    void updateBlood()
    {
        if (!isBloodStale_)
            return;
        // Cleared even without a title. Nothing is lost by that, since Push reads the health
        // afresh when the bar is made.
        isBloodStale_ = false;
        Title?.SetBloodPos(getCurBloodData(), true);
    }

    HudBloodLogicData getCurBloodData()
    {
        long shield = 0;
        if (Model.GetAttr<RepeatedField<ShieldInfo>>(EAttrType.AttrShieldList) is { } shields)
            foreach (var one in shields)
                shield += one.Value;
        var isDead = Model.Host!.GetLocalAttrState() == (int)EActorState.ActorStateDead;
        // Only a monster whose hunt row has the type PreyOfOthers can be marked, and then only if
        // somebody outside the team struck first.
        var isPrey = Model.EntType == EEntityType.EntMonster && MonsterHuntListTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var row, false) && row.Type == PreyOfOthers;
        return new(isDead ? 0 : Model.GetAttr<long>(EAttrType.AttrHp), Model.GetAttr<long>(EAttrType.AttrMaxHp), shield, Model.GetAttr<int>(EAttrLocalType.ERainbowValue), isPrey && !isFirstAttack());
    }

    /// <summary>Nobody outside the player's team was faster.</summary>
    bool isFirstAttack()
    {
        var attacker = Model.GetAttr<long>(EAttrType.AttrFirstAttack);
        // 0 means that nobody has attacked yet, and so the monster is still free for the player.
        if (attacker == 0 || attacker == ZEntityMgr.Instance.PlayerUuid)
            return true;
        if (ZEntityMgr.Instance.PlayerEnt?.GetAttr<ZList<long>>(EAttrLocalType.ETeammateList) is { } mates)
            foreach (var mate in mates)
                if (ZEntity.CharIdToUuid(mate) == attacker)
                    return true;
        return false;
    }

    /// <summary>Monsters have a bar while they are hurt, hunt somebody or are aimed at, and those that help always.</summary>
    void updateMonster()
    {
        if (Model.IsBoss || Model.Host is not { } host)
            return;
        // A maximum of 0 hides the bar whatever else holds. This may run over and over, as Show
        // does nothing while the answer stays the same.
        long blood = Model.GetAttr<long>(EAttrType.AttrHp), most = Model.GetAttr<long>(EAttrType.AttrMaxHp);
        var isShown = IsInRow(MonsterHudShowType.Hp) && most > 0
            && (blood < most || IsTarget || Model.GetAttr<bool>(EAttrLocalType.EAttrHatePlayer) || Model.GetAttr<int>(EAttrType.AttrCombatState) > 0 || host.GetCampWithPlayer() == ECampRelation.Friendly);
        Show(BloodType, isShown);
        // Tied to the health bar: without that there is no break bar either, nor for monsters that
        // can't be stunned.
        Show(EHudTitleType.EUnBreak, isShown && Model.GetAttr<int>(EAttrType.AttrMaxStunned) > 0);
        updateGm();
    }

    public void OnCombatStateChange()
    {
        if (!isLoad_ || Model.EntType != EEntityType.EntMonster || Model.IsBoss)
            return;
        OnHpChanged();
        setShowCombatTag();
        OnUnBreakChange();
    }

    void setShowCombatTag()
    {
        // Friends get no tag, and neither do entities whose layout has no place for one.
        if (Model.Host!.GetCampWithPlayer() is ECampRelation.Friendly or ECampRelation.Team || !HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.EAlert)
            || !hudShowInfosDic_.TryGetValue(EHudTitleType.EEntCombatTag, out var info))
            return;
        // Fighting outranks being alert.
        var tag = Model.GetAttr<int>(EAttrType.AttrCombatState) >= 1 ? ECombatTag.Fight : getAlertValue() > 0 ? ECombatTag.Alert : ECombatTag.None;
        if (tag != ECombatTag.None)
            HudCombatTagRender.Instance.AddCombatTag(compId_, info.Groups, tag, getHudPosFunc_, getAlertFunc_);
        else if (HudCombatTagRender.Instance.GetCombatTag(compId_) is HudCombatAlertTag alert)
            alert.SetEnd();
        if (tag == ECombatTag.Fight)
            Title?.InFight();
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    float getAlertValue() => Read<AlertComponent>().Value;

    public void OnUnBreakChange()
    {
        // Without a bar there is nothing to refresh: Push reads the current state when it makes
        // one.
        if (Title is not { } title || !title.ContainsTitle(EHudTitleType.EUnBreak))
            return;
        var (progress, type, time) = getCurUnBreak();
        title.SetBreak(progress, type, time, true);
    }

    (float Progress, UnBreakType Type, float FlickTime) getCurUnBreak()
    {
        var most = Model.GetAttr<int>(EAttrType.AttrMaxStunned);
        // Without a maximum the bar counts as full, and the division below never sees 0.
        if (most == 0)
            return (1, UnBreakType.Default, 0);
        var type = (UnBreakType)Model.GetAttr<int>(EAttrLocalType.EUnBreakType);
        // Flicking shows a full bar for the monster's own time if that is above 0, else for the
        // common one. Otherwise 30 of 120 gives 0.25; without the cast whole numbers would divide
        // to 0.
        return type == UnBreakType.Flick
            ? (1, type, monsterCfg_ is { BreakingContinueTime: > 0 and var own } ? own : ZGlobalMgr<Global>.Instance.BreakingContinueTime)
            : (Model.GetAttr<int>(EAttrType.AttrStunned) / (float)most, type, 0);
    }

    public void OnPartHpChanged(IReadOnlyList<DamagedBodyPartInfo> partList)
    {
        if (!isLoad_)
            return;
        foreach (var part in partList)
        {
            // A part without a table row or a bone has no place for a bar. Of several bones and
            // heights only the first counts.
            if (!BodyPartsTableBase.Rows.TryGetValue(part.PartId, out var row) || row.Bone is not { Length: > 0 } bones)
                continue;
            // Bound once for each bone, and before the bar is added, since the bar's place is
            // looked up by this name.
            if (!partBindDict_.ContainsKey(bones[0]))
            {
                var bone = new BoneTransformBinder();
                Model.ModelGoComp?.TryBindTransform(bones[0], ref bone);
                partBindDict_[bones[0]] = bone;
            }
            HudPartBloodRender.Instance.AddShowPartBlood(bones[0], part.Hp, part.MaxHp, row.Height is { Length: > 0 } above ? above[0] : 0, compId_, getPartPosFunc_);
        }
    }

    Vector3 getPartPos(string boneName) => partBindDict_.TryGetValue(boneName, out var bone) ? bone.Position : default;

    void updateGm()
    {
        if (!HudMgr.Instance.IsGmRenderEnabled)
        {
            HudGmRender.Instance.Release(compId_);
            // With 10 frames between looks, id 37 would have its turn in frames 7, 17, 27 and so
            // on.
            return;
        }
        // Each in another frame.
        if (compId_ % FramesBetweenLooks == Time.FrameCount % FramesBetweenLooks)
            HudGmRender.Instance.RefreshGm(compId_, new((EActorState)Model.Host!.GetLocalAttrState(), Model.GetAttr<long>(EAttrType.AttrMaxHp), Model.GetAttr<long>(EAttrType.AttrHp),
                Model.GetAttr<int>(EAttrType.AttrMaxStunned), Model.GetAttr<int>(EAttrType.AttrStunned), Model.GetAttr<RepeatedField<HateInfo>>(EAttrType.AttrHateList)?.Select(hate => hate.Uuid).ToArray()),
                monsterCfg_?.Id ?? 0, getHudPosFunc_);
    }
}
