using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Belongs to the component object that fills it; the storage only drops the references.</summary>
public struct TempAttrComponent
{
    public ZDictionary<ETempAttrEffectType, ZDictionary<ETempAttrType, ZList<TempAttrInfo>>>? TempAttrTypeDict;
    public ZDictionary<long, TempAttrInfo>? TempAttrIdDict;
}
