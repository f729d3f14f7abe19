namespace Orvex.ZGame;

/// <summary>One number as it is drawn.</summary>
public struct HudNumberParam
{
    public long Number;
    public Vector3 Pos;
    public Vector3 Offset;
    public short UpdateRate;
    public short RateNum;
    public HudDamageTag Tag;
    public int Param1;
}
