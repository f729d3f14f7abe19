using Orvex.ZGame.DI;
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Marks entities alive once they are created, and no longer alive when they leave their collection.
/// It is made last, so that all other systems still meet the entity in the state before.
/// </summary>
[RegisterService(Order = 999)]
public sealed class ZPureComponentStorageLifetimeSystem : ZSystemBase
{
    public ZPureComponentStorageLifetimeSystem(IPureEntityQuery<LifetimeComponent> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => created.Entity.PureComponents.Value.IsAlive = true).DisposeWith(this);
        query.OnRemove.Subscribe(left => left.Entity.PureComponents.Value.IsAlive = false).DisposeWith(this);
    }
}
