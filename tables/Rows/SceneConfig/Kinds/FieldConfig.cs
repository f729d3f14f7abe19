/*
 * Describes fields from their template, reading its ModelId column instead of the inherited
 * ModelID.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class FieldConfig : TemplateConfig<FieldConfig, FieldTableBase>
{
    public override EEntityType EntType => EEntityType.EntField;
    public override int ModelId => Base.ModelId;
    public override string? AIConfigFile => "";
    public override bool IsNotGround => false;
}
