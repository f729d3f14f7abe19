namespace Orvex.ZGame;

/// <summary>Hides parts of what is shown above an entity. Whoever wants that has a bit of its own, and what has a bit set stays hidden.</summary>
public static class HudUtility
{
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

    static void SetBit(ZModel? model, EAttrModelType mask, int bit, bool isSet)
    {
        var bits = model?.GetAttr<int>(mask) ?? 0;
        model?.SetAttr(mask, isSet ? bits | 1 << bit : bits & ~(1 << bit));
    }
}
