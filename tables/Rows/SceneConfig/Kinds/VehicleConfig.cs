/*
 * Describes vehicles from their template; beyond the inherited answers it passes on the dissolve
 * effect.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class VehicleConfig : TemplateConfig<VehicleConfig, VehicleBaseTableBase>
{
    public override EEntityType EntType => EEntityType.EntVehicle;
    public override Vector2Array? DissolutionCfg => Base.DissolutionCfg;
}
