using VeltEngine;

namespace Orvex.ZGame.Home;

/// <summary>What a template of furniture brings along: what is seen of it, the points by which it snaps, and surfaces for others.</summary>
public sealed class ZHomeItemMono : VeltBehaviour
{
    public Scenode? Item;
    public Dictionary<string, Transform> AdsorbPoints = [];
    public List<HomeAdsorbSurfaceContainer> AdsorbSurfaces = [];
}
