/*
 * Judges whether the player can pay for a skill, without spending anything. CheckSkillResCanUsed
 * joins the costs, the extra resource checks, the conditions and the charge bit, while CanPay
 * judges a single entry of type, id and amount. OnBattleResChanged stores the outcome in the
 * ENoEngry bit. BindCosts registers the skill with SkillControlDataMgr for the resources and
 * conditions it depends on.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

// What a use costs, and what else must hold.
partial class SkillControlData
{
    /// <summary>Messages: not enough of something; no use left.</summary>
    const int NotEnough = 100120, NoCharge = 100121;

    /// <summary>How far behind a resource the one lies that has its maximum.</summary>
    const int MAX_BATTLE_RES_OFFSET = 6;

    /// <summary>The whole of what is counted in parts.</summary>
    public const int PCT = 10000;

    const float Whole = PCT;

    public void OnBattleResChanged() => SetStateBit(ESkillControlStateBit.ENoEngry, !CheckSkillResCanUsed(out _));

    /// <param name="messageId">why not; 0 if there is nothing to say</param>
    public bool CheckSkillResCanUsed(out int messageId)
    {
        messageId = 0;
        // Without a level row the answer is no, with message 0.
        if (SkillLevelRow is not { } row)
            return false;
        if (!CheckSkillResCost(row.SkillCost) || !CheckSkillResCost(row.SkillResCheck) || !CheckCondition(row.SkillConditionCheck))
            messageId = NotEnough;
        // Checked last, so a missing charge replaces the message about a missing resource.
        if (HasStateBit(ESkillControlStateBit.ENoChargeCount))
            messageId = NoCharge;
        return messageId == 0;
    }

    /// <summary>
    /// Every entry must be payable; an empty table costs nothing and passes.
    /// </summary>
    public bool CheckSkillResCost(Int32Table costs)
    {
        for (var i = 0; i < costs.Length; i++)
            if (!CanPay(costs[i]))
                return false;
        return true;
    }

    public static bool CheckCondition(Int32Table conditions) =>
        conditions.Length == 0 || ZConditionMgr.Instance.CheckConditions(conditions, ZEntityMgr.Instance.PlayerUuid, false);

    bool CanPay(Int32Array cost)
    {
        // A shorter entry is logged and counts as unpayable, which keeps the skill from being
        // used.
        if (cost.Length < 3)
        {
            ZDebug.LogError("SkillCost Array Count is {0}", cost.Length);
            return false;
        }
        var (id, amount, player) = (cost[1], cost[2], ZEntityMgr.Instance.PlayerEnt);
        switch ((ESkillCostType)cost[0])
        {
            case ESkillCostType.SkillCostRes:
                var saved = tempAttrComp_?.TryGetTempAttrByType(ETempAttrEffectType.TempAttrFightResSubRate, ETempAttrType.TempAttrSkill, SkillId, out var rate) == true ? rate / Whole : 0;
                // A rate of 2500 saves a quarter: 30 becomes 22.5 and is rounded to the even 22.
                // The price never falls below 0, and without a player the resource is -1, so even
                // a free entry fails.
                return ResourceOf(id) >= MathF.Max(0, MathF.Round(amount * (1 - saved), MidpointRounding.ToEven));
            case ESkillCostType.SkillCostAttr:
                return player != null && (id == (int)EAttrType.AttrOriginEnergy ? player.GetLocalAttrOriginEnergy() : player.GetAttr<int>((EAttrType)id)) >= amount;
            case ESkillCostType.SkillCostBuff:
                return amount <= 0 || ZBattleUtils.GetBuffLayer(player, id) >= amount;
            case ESkillCostType.SkillCostResPercent:
                // The maximum is looked up as a resource of its own, 6 ids further on: for id 3 it
                // is id 9.
                var (left, most) = (ResourceOf(id), ResourceOf(id + MAX_BATTLE_RES_OFFSET));
                // With 50 left of 200 the share is 2500, which must reach the amount. If either
                // value is below 1 there is no division, and only an amount of 0 or less passes.
                return left < 1 || most < 1 ? amount <= 0 : left / (float)most * Whole >= amount;
            // An unknown cost type blocks the skill as soon as it asks for a positive amount.
            default:
                return amount <= 0;
        }

        int ResourceOf(int resource) => player == null ? BattleResComp.Absent : ZBattleUtils.GetFightResource(player, resource);
    }

    /// <summary>
    /// The price can change without flipping the bit, so the redraw is forced.
    /// </summary>
    void fightResSubChanged()
    {
        OnBattleResChanged();
        ForceUpdate();
    }

    /// <summary>Asks to be told of changes in what the skill costs, up to the first entry that is damaged.</summary>
    void BindCosts(SkillFightLevelTableBase row, bool isBound)
    {
        // Binding and unbinding walk the same entries and stop at the same place, so the row must
        // be the same both times; UnInit passes the one that Init stored.
        foreach (var costs in (ReadOnlySpan<Int32Table>)[row.SkillCost, row.SkillResCheck])
            for (var i = 0; i < costs.Length && costs[i].Length >= 3; i++)
                if (isBound)
                    SkillControlDataMgr.Instance.BindBattleRes((ESkillCostType)costs[i][0], costs[i][1], this);
                else
                    SkillControlDataMgr.Instance.UnBindBattleRes((ESkillCostType)costs[i][0], costs[i][1], this);
        if (isBound)
            SkillControlDataMgr.Instance.BindCondition(row.SkillConditionCheck, this);
        else
            SkillControlDataMgr.Instance.UnBindCondition(row.SkillConditionCheck, this);
    }
}
