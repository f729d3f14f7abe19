/*
 * Describes zones. Usability, shape, size parameters and air wall flags exist on the placed row
 * alone, so a bare template answers 0, false or a zero vector for them.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class ZoneConfig : PlacedConfig<ZoneConfig, ZoneTableBase, ZoneEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntZone;
    public override int CampUsable => Entity?.Usable ?? 0;
    public override int Shape => Entity?.Shape ?? 0;
    public override int DataType => Entity?.DataType ?? 0;
    public override Vector3 ZoneParam => Entity?.ZoneParam.ToVector3() ?? default;
    public override bool IsSoftAirWall => Entity?.IsSoftAirWall ?? false;
    public override bool ScaleEffect => Entity?.ScaleEffect ?? false;
}
