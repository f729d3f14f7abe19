/*
 * Describes gathering objects, taking layer and AI file from the template whatever the placed row
 * says.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class CollectionConfig : PlacedConfig<CollectionConfig, CollectionTableBase, CollectionEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntCollection;
    /// <summary>
    /// The inherited property reads ModelID, a different member.
    /// </summary>
    public override int ModelId => Base.ModelId;
    public override int GoLayer => Base.GoLayer;
    public override string? AIConfigFile => Base.AIConfigPath;
    public override bool IsAiEnabled => true;
}
