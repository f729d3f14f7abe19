using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Clears a component that several attributes fill before a full set of them comes.</summary>
public abstract class AttrResetServiceBase<T> : ZSystemBase where T : struct
{
    protected AttrResetServiceBase(IPureEntityQuery<T> query) =>
        query.Subscribe<AttrResetEvent>(static reset =>
        {
            using var writer = reset.Entity.PureComponents.Write<T>();
            writer.Value = default;
        }).DisposeWith(this);
}
