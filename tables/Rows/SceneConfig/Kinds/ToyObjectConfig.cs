/*
 * Describes toys from their template alone. Interaction, states and effects are passed on from its
 * columns, and Bind also parses the states, which the inherited Bind does not do.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class ToyObjectConfig : TemplateConfig<ToyObjectConfig, ToyObjectTableBase>
{
    public override EEntityType EntType => EEntityType.EntToy;
    public override int GoLayer => Base.GoLayer;
    public override bool IsNotGround => Base.IsNotGround;
    public override Int32Table? InteractionInfo => Base.InteractionTemplate;
    public override Int32Table? StatusInfo => Base.StatusInfo;
    public override Int32Table? StatusTransition => Base.StatusTransition;
    public override Int32Table? ShowStatusInfo => Base.ShowStatusInfo;
    public override StringArray? ShowStatusTransition => Base.ShowStatusTransition;
    public override Vector2Array? AppearDisappearCfg => Base.AppearDisAppearCfg;
    public override Vector2Array? DissolutionCfg => Base.DissolutionCfg;

    public override void Bind(ToyObjectTableBase baseInfo)
    {
        // Base has to be stored before the parsing, since the three properties passed to it read
        // Base and would throw on null.
        base.Bind(baseInfo);
        ParseStatusInfo(StatusInfo, ShowStatusInfo, ShowStatusTransition);
    }
}
