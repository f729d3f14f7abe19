/*
 * Copies the level of detail, the invisible states and the visibility flags from a rider's model
 * to its mount's. Each call is a single one-way pass over a fixed list of attributes, so later
 * changes to the rider reach the mount only with another call, and an attribute missing from the
 * list is not carried over.
 */
namespace Orvex.ZGame;

public static class ModelAttrMgr
{
    /// <summary>A mount is hidden and simplified as its rider is.</summary>
    public static void SyncRiderAttr(ZModel hostModel, ZModel summonModel)
    {
        Copy<int>(EAttrModelType.EModelLod);
        Copy<bool>(EAttrModelType.EModelInvisible);
        Copy<int>(EAttrModelType.EModelVisibleFlags);
        Copy<bool>(EAttrModelType.EModelRenderInvisible);
        Copy<int>(EAttrModelType.EModelRenderVisibleFlags);
        Copy<bool>(EAttrModelType.EModelEffectInvisible);
        Copy<int>(EAttrModelType.EModelEffectVisibleFlags);
        Copy<bool>(EAttrModelType.EModelEffectRenderInvisible);
        Copy<int>(EAttrModelType.EModelEffectRenderVisibleFlags);

        void Copy<T>(EAttrModelType attrType) => summonModel.SetAttr(attrType, hostModel.GetAttr<T>(attrType));
    }
}
