/*
 * Copies the player's maximum energy from its component to the local attribute, then tells the
 * energy manager, both on creation and on change; other entities are passed over.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The player has no more stamina than the server allows.</summary>
partial class AttrMaxOriginEnergyConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is not PlayerEnt player)
            return;
        player.SetLocalAttrMaxOriginEnergy(entity.PureComponents.Get<AttrMaxOriginEnergyComponent>().Value);
        player.PlayerCtrlComp?.EnergyMgr.OnMaxEnergyChanged();
    }
}
