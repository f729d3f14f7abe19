/*
 * Carries the flow number from OnInitConfig to OnBegin.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class StartFlowAndWaitConfigData : InteractionActionConfigDataBase
{
    public int FlowId { get; set; }
}
