/*
 * Describes furniture from its template alone. Interaction, states and effects are the template's
 * own columns, passed on as they are, so a null there reaches the caller.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class HouseItemConfig : TemplateConfig<HouseItemConfig, HousingItemsBase>
{
    public override EEntityType EntType => EEntityType.EntHouseItem;
    /// <summary>
    /// Fixed, because there is no placed row to read a source from. TryGetPlaced searches the
    /// server state entities for this source.
    /// </summary>
    public override EEntitySourceType SourceType => EEntitySourceType.EntitySourceScene;
    public override string? AIConfigFile => "";
    public override ERefreshMode RefreshMode => ERefreshMode.ETrigger;
    public override bool IsNotGround => false;
    public override int DefaultState => Base.DefaultState;
    public override Int32Table? InteractionInfo => Base.InteractionTemplate;
    public override Int32Table? StatusInfo => Base.StatusInfo;
    public override Int32Table? StatusTransition => Base.StatusTransition;
    public override Int32Table? ShowStatusInfo => Base.ShowStatusInfo;
    public override StringArray? ShowStatusTransition => Base.ShowStatusTransition;
    public override Vector2Array? AppearDisappearCfg => Base.AppearDisAppearCfg;
    public override Vector2Array? DissolutionCfg => Base.DissolutionCfg;
}
