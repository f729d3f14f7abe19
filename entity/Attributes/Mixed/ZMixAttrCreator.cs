namespace Orvex.ZGame;

public static class ZMixAttrCreator
{
    /// <summary>Null for attributes that are not mixed, which is nearly all.</summary>
    public static IMixAttr? CreateItem(uint attrIndex) =>
        attrIndex == ZAttrCreator.ToIndex(EAttrModelType.EModelWeaponEffectL) || attrIndex == ZAttrCreator.ToIndex(EAttrModelType.EModelWeaponEffectR)
            ? new ZMixAttr<int>(EMixOperator.MaxIndex) : null;
}
