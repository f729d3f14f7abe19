using ZPhysx.Velt;

namespace Orvex.ZGame.Home;

/// <summary>A surface of a piece of furniture onto which other pieces snap.</summary>
[Serializable]
public struct HomeAdsorbSurfaceContainer
{
    public ColliderProxy? Collider;
    public EAdsorbTag Tag;
}
