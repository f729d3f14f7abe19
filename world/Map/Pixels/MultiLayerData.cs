namespace Orvex;

/// <summary>The heights between which a place belongs to a storey.</summary>
public readonly record struct MultiLayerData(float MinY, float MaxY, int Layer)
{
    /// <summary>-1 below, 0 inside, 1 above.</summary>
    public int TestInLayer(float y) => y > MaxY ? 1 : y < MinY ? -1 : 0;
}
