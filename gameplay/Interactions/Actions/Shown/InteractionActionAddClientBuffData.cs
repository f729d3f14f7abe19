namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionAddClientBuffData : InteractionActionDataBase
{
    /// <summary>0 if there is none.</summary>
    public long BuffUuid { get; set; }
}
