namespace Orvex.ZGame;

/// <summary>Bodies that come and go with the next frame.</summary>
public sealed class ResourceDataSingleton
{
    public List<ECSModelData> createEntityList { get; } = [];
    public List<ECSModelData> destroyEntityList { get; } = [];
}
