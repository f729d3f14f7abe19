/*
 * Describes NPCs, whose AI file and AI switch come from the placed row. A bare template has an
 * empty file, AI off and, unlike the inherited answer, is not static.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class NpcConfig : PlacedConfig<NpcConfig, NpcTableBase, NpcEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntNpc;
    public override bool InsightVisible => true;
    public override string? AIConfigFile => Entity?.ClientAIConfigFile ?? "";
    public override bool IsAiEnabled => Entity?.IsAiEnabled ?? false;
    public override int CampId => CampOrDefault;
    public override bool IsStatic => Entity?.IsStatic ?? false;
    public override string? DefaultIdleAnim => Entity?.DefaultIdlAnim ?? "";
}
