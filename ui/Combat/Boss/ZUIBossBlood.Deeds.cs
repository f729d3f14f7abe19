/*
 * Shows the boss's cast, its target and the marks on its health bar. InitComponent starts
 * createBloodMarkIcon, which loads one icon after another; clearBloodMarkObj gives back the source
 * of that load and releases the icons. Update calls setHateList on each pass with a live boss,
 * while casts arrive as world events in RefreshBossSkillProgress. The entity and table row they
 * read are set by InitComponent beforehand.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using ZResource;
using Zproto;

namespace Orvex.ZUi;

// What the boss does, whom it hunts, and the marks at which its fight changes.
partial class ZUIBossBlood
{
    const float Whole = 10000;

    readonly List<Scenode?> bloodObjSet_ = [];
    ZCancelSource? zCancelSource_;
    long lastHateCharId_;

    /// <summary>A robot is called as the tables say; null for people.</summary>
    string? hatedRobot_;

    int lastHatedJob_ = None;

    async VeltTask createBloodMarkIcon()
    {
        clearBloodMarkObj();
        if (!node_mark_ || !node_top_blood_ || !tmplet_cache_ || tmplet_cache_!.GetString("blood_mark") is not { Length: > 0 } address)
            return;
        // The local keeps this run's source; during an await a newer run may have put its own in
        // the field.
        var source = zCancelSource_ = ZCancelSource.Rent();
        try
        {
            foreach (var place in monsterCfg_!.BloodMark.ToArray())
            {
                var mark = await ZResLoader.Instance.CreateInstanceAsync(address, source.CreateToken(), parent: node_mark_, posStay: false);
                if (!mark)
                {
                    ZDebug.LogError("BloodMarkIcon tmpletObj is null!");
                    return;
                }
                var rect = (RectTransform)mark!.Transform;
                // Marks are ten-thousandths counted from the far end: 2500 on a width of 400 lands
                // at x = 300.
                rect.AnchoredPosition = new(node_top_blood_!.Rect.Width * (1 - place / Whole), 0);
                rect.LocalScale = Vector3.One;
                bloodObjSet_.Add(mark);
            }
        }
        catch (ZCancelException)
        {
            // Another boss came, or none is left.
        }
    }

    void clearBloodMarkObj()
    {
        // Given back before the icons are released, so that a load still waiting ends in the catch
        // and adds nothing to the emptied list.
        ZCancelSource.Return(ref zCancelSource_);
        foreach (var mark in bloodObjSet_)
        {
            // A loop variable can't be passed by ref, hence the copy.
            var released = mark;
            ZResLoader.Instance.ReleaseInstance(ref released);
        }
        bloodObjSet_.Clear();
    }

    void setHateList()
    {
        var (job, hunted) = (bossEntity_!.GetAttr<int>(EAttrType.AttrHatedJob), bossEntity_.GetAttr<long>(EAttrType.AttrHatedCharId));
        // The entity and the robot table are searched only when the target changes; the name found
        // is kept for the passes between.
        if (hunted != lastHateCharId_)
        {
            lastHateCharId_ = hunted;
            hatedRobot_ = ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(hunted)) is CharEnt { IsRobot: true } robot
                && BotAITableBase.Rows.TryGetValue(robot.GetAttr<int>(EAttrType.AttrId), out var bot) ? bot.Name : null;
        }
        var name = hatedRobot_ ?? bossEntity_.GetAttr<string>(EAttrType.AttrHatedName) ?? "";
        if (lab_name_ && lab_name_!.text != name)
            lab_name_.text = name;
        var isShown = job != 0 && name.Length > 0 && !ZGlobalMgr<Global>.Instance.BossTaregtHide.Contains(SceneMgr.Instance.SceneId)
            && ProfessionTableBase.Rows.TryGetValue(job, out _);
        node_hate_.Show(isShown);
        // Changed stands behind isShown because it marks the job as seen: asked while the node is
        // hidden, it would use up the change and the old weapon would stay.
        if (isShown && img_weapon_ && Changed(ref lastHatedJob_, job) && ProfessionTableBase.Rows.TryGetValue(job, out var profession) && profession.ProfessionIcon.Length > 0)
            img_weapon_!.SetImage(profession.ProfessionIcon);
    }

    void RefreshBossSkillProgress(long uuid, int skillId, bool isForward, float duration)
    {
        // Events for other entities stop here, before the running cast is touched.
        if (uuid != BossUuid || bossEntity_ == null || !bossEntity_.PureComponents.Has<SingGuideComponent>())
            return;
        stopChanting();
        // A skill of 0 or a missing duration only ends the running cast.
        if (skillId == 0 || duration <= 0)
            return;
        node_chanting_.Show(true);
        if (lab_chanting_name_ && SkillTableBase.Rows.TryGetValue(skillId, out var row))
            lab_chanting_name_!.text = row.Name;
        var bar = bossEntity_.PureComponents.Get<SingGuideComponent>().Type switch
        {
            ESingGuideType.SteelBar => imgBar_chanting_,
            ESingGuideType.MonsterDanger => imgBar_danger_chanting_,
            ESingGuideType.MonsterNormal => imgBar_normal_chanting_,
            _ => null,
        };
        // With a type outside the three the name shows without a bar.
        if (!bar)
            return;
        bar.Show(true);
        bar!.Play(isForward ? 0 : 1, isForward ? 1 : 0, duration, stopChanting, 0);
    }

    void stopChanting()
    {
        foreach (var bar in (ReadOnlySpan<ZImageBar?>)[imgBar_chanting_, imgBar_danger_chanting_, imgBar_normal_chanting_])
            if (bar)
            {
                bar!.Stop();
                bar.Show(false);
            }
        node_chanting_.Show(false);
    }
}
