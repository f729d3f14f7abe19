namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionProgressBarConfigData : InteractionActionConfigDataBase
{
    public EInteractionProgressBarType DurationType { get; set; }
    public int BaseDurationMS { get; set; }

    /// <summary>The trade that the work belongs to.</summary>
    public int Param { get; set; }
}
