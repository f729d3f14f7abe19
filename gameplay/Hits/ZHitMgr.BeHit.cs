/*
 * Tests an attacker's hit against the player and settles what follows from it. DetectBeHit
 * collects the hits, and Answer either plays them as a blow or, after a timely dodge, starts the
 * profession's skill for striking back. If Answer agrees, the attacker gets its OnHit event and
 * the hits are sent to the server. The list of hits is pooled, so each way out after it is filled
 * must either hand it on or return it.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// Blows that strike the player.
partial class ZHitMgr
{
    const int FromDanger = 0, FromAhead = 1, FromElsewhere = 2, DodgedBuff = 18;

    /// <summary>Tests a hit of somebody's running stage against the player. One who dodges just in time strikes back.</summary>
    /// <inheritdoc cref="DetectHit"/>
    public bool DetectBeHit(ZEntity attacker, EDamageSource source, ref HitOwnerData ownerData, HitData hitData, Vector3 hitPos, float duration, float hitScale, float speed)
    {
        if (!attacker.IsSameSceneDimension || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return false;
        var isInDodge = player.GetAttr<bool>(EAttrLocalType.EAttrIsInDodge);
        hitTestWithCheck(attacker, source, ownerData, hitData, ZLayerUtils.LAYER_MASK_PLAYER, out var hits, hitPos, duration, hitScale, speed, isInDodge, false);
        if (hits == null)
            return false;
        // True also covers a successful dodge, which is still announced and reported.
        var isStruck = Answer(player, source, ownerData, hitData, hits, isInDodge);
        if (isStruck)
            attacker.FireEvent(EEventLocalType.OnHit, new HitEventData(ownerData.Uuid, source, hitData, hits));
        // The list is returned here if it was not sent. After a successful Send it no longer
        // belongs to this method and must not be returned a second time.
        if (!isStruck || !FightReports.Send(hits, static (server, hits) => server.SyncUserBeHitInfo(hits)))
            RepeatedField<ClientHitInfo>.Return(ref hits!);
        return isStruck;
    }

    /// <returns>false if the answer to a dodge is not configured</returns>
    bool Answer(PlayerEnt player, EDamageSource source, in HitOwnerData owner, HitData hitData, RepeatedField<ClientHitInfo> hits, bool isInDodge)
    {
        var skill = source == EDamageSource.EDamageSourceSkill && SkillTableBase.Rows.TryGetValue(owner.Id, out var row, false) ? row : null;
        // Of the sources, bullets and skills alone can be dodged, and a skill with CheckGB set
        // cannot. A skill without a row counts as not having it set.
        var isDodgeable = hitData.IsCanDodge && (source == EDamageSource.EDamageSourceBullet || source == EDamageSource.EDamageSourceSkill && skill?.CheckGB != true);
        var professionId = player.GetAttr<int>(EAttrType.AttrProfessionId);
        // The cost must have exactly two numbers; the second is the energy needed to strike back.
        var canStrikeBack = ProfessionTableBase.Rows.TryGetValue(professionId, out var profession, false) && profession.BattleRushOriginEnergyCost.Length == 2;
        // Too little energy turns a dodge into an ordinary blow: with a second number of 30, a
        // player with 20 is struck. A profession that cannot strike back skips the energy test.
        if (!isDodgeable || !isInDodge || canStrikeBack && player.GetLocalAttrOriginEnergy() < profession!.BattleRushOriginEnergyCost[1])
        {
            prePlayBeHit(source, owner, hitData, hits);
            return true;
        }
        // The dodge still avoids the blow for such a profession, but no skill answers it.
        if (!canStrikeBack)
            return true;
        var answers = profession!.FightbackSkillIds;
        // The indices 0 to 2 are used below, so fewer than three skills would run past the end.
        // Checked before the hits are marked or the buff is added.
        if (answers.Length < 3)
        {
            ZDebug.LogError("职业反制技能配置不正确，count:{0}<3，professionId={1}", answers.Length, professionId);
            return false;
        }
        foreach (var hit in hits)
            hit.IsDodgeSuccess = true;
        ZEntityHelper.AddClientBuff(player, DodgedBuff);
        // A danger skill takes precedence over the direction of the dodge.
        var answer = skill is { IsDangerSkill: true } ? FromDanger : player.GetAttr<int>(EAttrLocalType.EAttrDodgeDir) == (int)ERushDirection.ERushFront ? FromAhead : FromElsewhere;
        ZBattleUtils.InputSkillBySlot(player, ZGlobalMgr<Global>.Instance.FightbackSkillSlot, answers[answer], true);
        player.PlayerCtrlComp!.EnergyMgr.ConsumeEnergy(EMotionAbility.ERushEx, EJumpType.EDefault, 0);
        return true;
    }
}
