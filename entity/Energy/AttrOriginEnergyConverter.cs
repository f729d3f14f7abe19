using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The client counts the energy itself; the server's count only corrects it when the two have drifted apart.</summary>
partial class AttrOriginEnergyConverter
{
    const float MaxDrift = 50;

    protected override void OnAttrCreate(ZPureEntity entity) =>
        (entity as ZEntity)?.SetLocalAttrOriginEnergy(entity.PureComponents.Get<AttrOriginEnergyComponent>().Value);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        var energy = entity.PureComponents.Get<AttrOriginEnergyComponent>().Value;
        if (entity is ZEntity player && Math.Abs(player.GetLocalAttrOriginEnergy() - energy) > MaxDrift)
            player.SetLocalAttrOriginEnergy(energy);
    }
}
