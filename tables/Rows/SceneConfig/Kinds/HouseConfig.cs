/*
 * Describes community houses from their template, with an empty AI file and ground placement.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class HouseConfig : TemplateConfig<HouseConfig, HouseAttrTableBase>
{
    public override EEntityType EntType => EEntityType.EntCommunityHouse;
    public override string? AIConfigFile => "";
    public override bool IsNotGround => false;
}
