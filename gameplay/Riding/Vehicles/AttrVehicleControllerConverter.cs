/*
 * Answers the creation of the attribute like a change: the vehicle's VehicleComp updates its
 * controller info; other entities are passed over.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrVehicleControllerConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity) => (entity as VehicleEnt)?.GetComponent<VehicleComp>()?.UpdateControllerInfo();
}
