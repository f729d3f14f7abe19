using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Clears the place and the direction of a rush before a full set of attributes comes.</summary>
[RegisterService]
public sealed class AttrRushDirectionResetService : AttrResetServiceBase<AttrPosComponent>
{
    public AttrRushDirectionResetService(IPureEntityQuery<AttrPosComponent> query) : base(query) =>
        query.Subscribe<AttrResetEvent>(static reset =>
        {
            if (!reset.Entity.PureComponents.Has<AttrRushDirectionComponent>())
                return;
            using var writer = reset.Entity.PureComponents.Write<AttrRushDirectionComponent>();
            writer.Value = default;
        }).DisposeWith(this);
}
