using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>The colliders that a template brings along.</summary>
public sealed class ZModelCollideCollect : VeltBehaviour
{
    public List<ColliderProxy> ColliderList = [];
}
