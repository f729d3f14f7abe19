/*
 * Describes monsters. Source, insight visibility, space layer, default state and scale are fixed
 * here, so placed values for them have no effect.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class MonsterConfig : PlacedConfig<MonsterConfig, MonsterTableBase, MonsterEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntMonster;
    /// <summary>
    /// AddConditions skips this source, so monsters enter no condition set.
    /// </summary>
    public override EEntitySourceType SourceType => EEntitySourceType.EntitySourceServer;
    public override bool InsightVisible => true;
    public override int CampId => CampOrDefault;
    public override int SpaceLayerIndex => 0;
    public override bool IsStatic => Entity?.IsStatic ?? false;
    public override int DefaultState => 0;
    public override float OverrideScale => -1;
    public override string? DefaultIdleAnim => Entity?.DefaultIdlAnim ?? "";
}
