/*
 * Starts the effects of records for stages and for hits. Play and PlayBeHit first store what kind
 * of play it is in fields, then start the matching records; Start filters these and Init fills the
 * info from the same fields. For hits, Init may swap in another record that a buff on the host
 * names.
 */
using DAraz;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

[SupportBeAttacked]
public sealed class EffectShowComp : ZShowComp<ZEffectShowInfo, EffectData>
{
    const string MainCamera = "MainCamera";

    /// <summary>
    /// Belongs to the play under way. Start and Init read it from here because their parameters do
    /// not carry it.
    /// </summary>
    Vector3 hitPos_;
    SyncDamageInfo? damage_;
    bool isBeHit_, isPassive_;

    public override bool IsPlayBeHitAdvance => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EEffect;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        (isBeHit_, isPassive_) = (false, isPassive);
        // The flags must be set before this, or Start and Init would still see those of an earlier
        // hit.
        base.Play(showDataCore, showId, categoryId, isPassive);
    }

    /// <summary>Only for hits of or on the player.</summary>
    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        if (showDataCore is null || !Show.ShowContext.HurtIsFromPlayer && !Show.Host.IsPlayer)
            return;
        (isBeHit_, isPassive_, damage_) = (true, false, damageInfo);
        // Records are started anew for each position, so two matching records and three positions
        // give six starts.
        foreach (var position in hitPosList)
        {
            hitPos_ = position;
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
        }
        damage_ = null;
    }

    protected override void Start(EffectData record, long showId, int categoryId)
    {
        // Drops records that passive plays are to ignore, and camera effects on a host that is not
        // the player.
        if (isPassive_ && record.BaseShare.isPassiveIgnore || record.attach == MainCamera && !Show.Host.IsPlayer)
            return;
        if (isBeHit_ && record.BaseShare.IsLoop)
            ZDebug.LogError("[SkillEffectComp]受击特效不能配置成可循环，技能Id={0}, 打击点={1}", showId, record.BaseShare.groupId);
        else if (string.IsNullOrEmpty(record.fxpath))
            ZDebug.LogError($"特效地址为空,配置id:{showId} 阶段id:{categoryId} 来源:{Show.Source} entId:{Show.Host.EntId} entType:{Show.Host.EntType} uuid:{Show.Host.Uuid} 实体配置id:{Show.Host.BaseId}");
        else
            base.Start(record, showId, categoryId);
    }

    protected override void Init(ZEffectShowInfo info, EffectData record, long showId, int categoryId)
    {
        ref readonly var context = ref Show.ShowContext;
        if (!isBeHit_)
        {
            info.Init(record, showId, categoryId, context.TargetPoint, context.EffectBindPartId, EffectContext.ERotModel.None, default, context.AttackerUuid, Show.Host.Uuid, context.SourceType);
            return;
        }
        // What a hit uses without a replacement: the hit position, turned to the player. Camera
        // effects keep this, as they skip the search for another record.
        var (place, turn, attacker) = (hitPos_, EffectContext.ERotModel.FaceToPlayerOnStart, Vector3.Zero);
        if (record.attach != MainCamera && FindReplacement() is { } other)
        {
            turn = other.Share2.isJudgeDir ? EffectContext.ERotModel.FaceToAttackerOnStart : turn;
            // A replacement bound to a bone or position starts from zero; otherwise it takes the
            // host's own position instead of the hit position.
            place = other.Share.bindBone || other.Share.bindPosition ? default : Show.Host.GetLocalAttrVirtualPos();
            attacker = FindAttacker(place);
            record = other;
        }
        info.Init(record, showId, categoryId, place, 0, turn, attacker, context.AttackerUuid, context.AttackerUuid, context.SourceType);
    }

    /// <summary>A buff may give all hits on its owner a look of its own.</summary>
    EffectReplaceData? FindReplacement()
    {
        // The attribute holds the id of the buff whose records are searched; 0 stands for no
        // replacement.
        var buff = Show.Host.GetAttr<long>(EAttrLocalType.EEffectReplaceId);
        if (buff == 0 || !ZBattleDataMgr.Instance.TryGetShowDataCore(buff, EBattleDataType.EBuff, out var core))
            return null;
        var records = ZList<ShowDataBase>.Rent();
        // The first record found decides. It is taken out before the rented list goes back to its
        // pool.
        var found = core.TryGetShowDataList(Show.ShowContext.AttackerUuid, EShowDataAssetType.EEffectReplace, records) ? records[0] as EffectReplaceData : null;
        ZList<ShowDataBase>.Return(ref records!);
        return found;
    }

    /// <summary>
    /// Falls back to the given place when the attacker can't be found, which is also the case for a
    /// hit without damage info.
    /// </summary>
    Vector3 FindAttacker(Vector3 place) =>
        (Show.ShowContext.HurtIsFromPlayer ? ZEntityMgr.Instance.PlayerEnt : ZEntityMgr.Instance.GetEntity(damage_?.AttackerUuid ?? 0))?.GetLocalAttrVirtualPos() ?? place;
}
