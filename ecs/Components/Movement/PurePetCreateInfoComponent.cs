namespace Orvex.ZGame.Pure;

public struct PurePetCreateInfoComponent
{
    /// <summary>Server time in milliseconds.</summary>
    public long CreateTime;
    public bool IsResident;
}
