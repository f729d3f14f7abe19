namespace Orvex.ZGame.Pure;

/// <summary>When the entity was updated, and whether it is in this frame: far entities skip frames.</summary>
public struct ZPureUpdateTag
{
    /// <summary>Entities loaded together get different numbers, so that their updates spread over frames.</summary>
    public int CreateFrameCount;
    public bool NeedUpdate;
    public double UpdateTime;

    /// <summary>Time between the last two updates.</summary>
    public float DeltaTime;
}
