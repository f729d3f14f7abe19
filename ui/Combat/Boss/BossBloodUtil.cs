/*
 * Computes the layers of a monster's bar from its health, its largest single shield and the
 * rainbow value, and grades the change in health. The conversion calls CalculateBloodStage, which
 * compares with the share stored by the call before. That memory is static and holds one entity,
 * so a second call with unchanged health gets 0, and so does the first call after a switch of
 * entity.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

/// <summary>Makes of a boss's health and shields how full the layers of its bar are.</summary>
public static class BossBloodUtil
{
    const int LittleDrop = 1, LargeDrop = 2, Rise = 3;

    static long measured;
    static float before;

    public static BossBloodLogicData? ConversionBloodLogicDataToViewData(ZEntity? bossEntity)
    {
        if (bossEntity is not { EntType: EEntityType.EntMonster })
            return null;
        var (hp, maxHp, rainbow) = (bossEntity.GetAttr<long>(EAttrType.AttrHp), bossEntity.GetAttr<long>(EAttrType.AttrMaxHp), bossEntity.GetAttr<int>(EAttrLocalType.ERainbowValue));
        var shield = ShieldOf(bossEntity);
        // When the shield reaches past the maximum the scale grows: health 800, shield 400 and
        // maximum 1000 give 1400, so blood is 0.57.
        var total = hp + shield > maxHp ? maxHp + shield : maxHp;
        if (maxHp <= 0 || total <= 0)
            return default(BossBloodLogicData);
        var blood = Math.Clamp(hp / (float)total, 0, 1);
        var top = Math.Clamp((hp + shield) / (float)maxHp, 0, 1);
        var stage = CalculateBloodStage(bossEntity);
        if (shield < 1)
        {
            // Without a shield the rainbow value comes off the health: 600 less 100, of 1000,
            // leaves 0.5.
            blood -= Math.Max(0, rainbow / (float)maxHp);
            return new(blood, blood, top, stage);
        }
        if (rainbow > shield)
        {
            // What exceeds the shield eats into the health: 500 health, 100 shield and 300
            // rainbow, of 1000, give 0.5 - 0.2 = 0.3.
            blood = Math.Clamp(blood + (shield - rainbow) / (float)total, 0, 1);
            return new(blood, blood, top, stage);
        }
        // 500 health, 300 shield and 100 rainbow, of 1000, give 0.5 + 0.3 * 200 / 300 = 0.7.
        return new(blood, blood + (top - blood) * (shield - rainbow) / shield, top, stage);
    }

    /// <summary>How the health has changed since the question before: 0 not at all, 1 a little less, 2 much less, 3 more.</summary>
    public static int CalculateBloodStage(ZEntity? bossEntity)
    {
        if (bossEntity is not { EntType: EEntityType.EntMonster } || bossEntity.GetAttr<long>(EAttrType.AttrMaxHp) is not (> 0 and var most))
            return 0;
        var now = bossEntity.GetAttr<long>(EAttrType.AttrHp) / (float)most;
        var drop = measured == bossEntity.Uuid ? before - now : 0;
        (measured, before) = (bossEntity.Uuid, now);
        return drop == 0 ? 0 : drop < 0 ? Rise : drop >= ZGlobalMgr<Global>.Instance.LargeDropBloodPercent ? LargeDrop : LittleDrop;
    }

    static long ShieldOf(ZEntity entity)
    {
        var most = 0L;
        if (entity.GetAttr<RepeatedField<ShieldInfo>>(EAttrType.AttrShieldList) is { } shields)
            foreach (var shield in shields)
                most = Math.Max(most, shield.Value);
        return most;
    }
}
