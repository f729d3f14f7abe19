namespace Orvex.ZGame.Interaction.Action;

public sealed class ReviveData : InteractionActionDataBase
{
    /// <summary>The rule by which it is done.</summary>
    public int ReviveId { get; set; }
}
