namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionAddClientBuffConfigData : InteractionActionConfigDataBase
{
    public int BuffId { get; set; }

    /// <summary>The host loses it when the player leaves.</summary>
    public bool RemoveOnEndTrigger { get; set; }
}
