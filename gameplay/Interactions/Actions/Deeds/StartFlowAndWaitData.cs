namespace Orvex.ZGame.Interaction.Action;

public sealed class StartFlowAndWaitData : InteractionActionDataBase
{
    /// <summary>The flow has ended, or never began.</summary>
    public bool IsEnd { get; set; }
}
