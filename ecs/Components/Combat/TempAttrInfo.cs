using Zproto;

namespace Orvex.ZGame;

/// <summary>A temporary change of one of an entity's attributes.</summary>
public struct TempAttrInfo
{
    public long Id;
    public ETempAttrType LogicType;
    public ETempAttrEffectType EffectType;
    public int Value;
    public int[]? Param;
}
