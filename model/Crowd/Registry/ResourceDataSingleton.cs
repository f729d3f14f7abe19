namespace Orvex.ZGame;

/// <summary>Bodies that come and go when the frame's animation begins.</summary>
public sealed class ResourceDataSingleton
{
    public List<ECSModelData> createEntityList { get; } = [];
    public List<ECSModelData> destroyEntityList { get; } = [];
}
