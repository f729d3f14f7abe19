namespace Orvex.ZGame;

/// <summary>The mount points of a seat.</summary>
[Serializable]
public sealed class VehicleMountTrans
{
    public List<string> TransList = [];
}
