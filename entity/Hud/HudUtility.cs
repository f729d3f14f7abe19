using Orvex.Hud;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hides parts of what is shown above an entity. Whoever wants that has a bit of its own, and what has a bit set stays hidden.</summary>
public static class HudUtility
{
    const int CriticalFlag = 1, BlockFlag = 2;

    /// <summary>What sizes over heads count from.</summary>
    public static readonly Vector2 BaseScreenSize = new(1920, 1080);

    static readonly EAttrModelType[] switchMasks =
    [
        EAttrModelType.EHudNumberSwitchMask, EAttrModelType.EHudTalkSwitchMask, EAttrModelType.EHudTitleSwitchMask,
        EAttrModelType.EHudPartBloodMask, EAttrModelType.EReviveMask,
    ];

    /// <param name="attrModelType">the mask of the part</param>
    public static void SetHudSwitchValue(ZModel? model, EAttrModelType attrModelType, EHudVisibleSource type, bool isHide) =>
        SetBit(model, attrModelType, (int)type, isHide);

    public static void SetHudInVisible(ZModel? model, EHudVisibleSource source, bool isHide)
    {
        foreach (var mask in switchMasks)
            SetBit(model, mask, (int)source, isHide);
    }

    /// <summary>For what is shown only as long as there is a reason to.</summary>
    public static void SetHudDisplayValue(ZModel? model, EHudDisplaySource type, bool isHide) =>
        SetBit(model, EAttrModelType.EHudDisPlayValue, (int)type, isHide);

    /// <summary>Nobody has forbidden it.</summary>
    public static bool CheckHudCanDisplay(ZModel? model, EHudDisplaySource type) => model != null && (model.GetAttr<int>(EAttrModelType.EHudDisPlayValue) & 1 << (int)type) == 0;

    /// <summary>How things of a kind shrink with the distance.</summary>
    public static Vector3 GetSizeParam(EHudTitleType type)
    {
        var sizes = HudSetting.Instance.CommonConfig;
        return sizes.OtherHudSize.TryGetValue(type, out var size) ? size : sizes.CommonHudSize;
    }

    /// <summary>-1 where pictures stand on their heads.</summary>
    public static float GetReserveY() => OperatingSystem.IsIOS() ? -1 : 1;

    /// <summary>The kind of number for a blow.</summary>
    /// <param name="isAttack">of the player</param>
    public static (EHudNumberEffectType Type, bool IsBlock) GetHudNumEffect(bool isAttack, EDamageMode damageMode, EDamageType damageType, int typeFlag, bool isAddUp, bool isLucky)
    {
        bool isMagic = damageMode == EDamageMode.DamageMagical, isCritical = (typeFlag & CriticalFlag) != 0;
        return (damageType switch
        {
            EDamageType.Normal or EDamageType.Miss when !isAttack => EHudNumberEffectType.EStrike,
            EDamageType.Normal or EDamageType.Miss when isAddUp => isMagic ? EHudNumberEffectType.EMagicAddUp : EHudNumberEffectType.EPhysicalAddUp,
            EDamageType.Normal or EDamageType.Miss when isLucky => isMagic ? EHudNumberEffectType.EMagicLuckDamage : EHudNumberEffectType.EPhysicalLuckDamage,
            EDamageType.Normal or EDamageType.Miss when isMagic => isCritical ? EHudNumberEffectType.EMagicCritDamage : EHudNumberEffectType.EMagicDamage,
            EDamageType.Normal or EDamageType.Miss => isCritical ? EHudNumberEffectType.EPhysicalCritDamage : EHudNumberEffectType.EPhysicalDamage,
            EDamageType.Heal => isCritical ? EHudNumberEffectType.EHealCrit : EHudNumberEffectType.EHeal,
            EDamageType.Immune => EHudNumberEffectType.EImmunity,
            EDamageType.Fall => isAttack ? EHudNumberEffectType.EStrike : EHudNumberEffectType.EPhysicalDamage,
            EDamageType.Absorbed => isAttack ? EHudNumberEffectType.EAbsorptionEnemy : EHudNumberEffectType.EStrikeShield,
            _ => EHudNumberEffectType.ENone,
        }, (typeFlag & BlockFlag) != 0);
    }

    static void SetBit(ZModel? model, EAttrModelType mask, int bit, bool isSet)
    {
        var bits = model?.GetAttr<int>(mask) ?? 0;
        model?.SetAttr(mask, isSet ? bits | 1 << bit : bits & ~(1 << bit));
    }
}
