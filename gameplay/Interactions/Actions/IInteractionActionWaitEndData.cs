namespace Orvex.ZGame.Interaction.Action;

/// <summary>An action that lasts until the player presses the key for it.</summary>
public interface IInteractionActionWaitEndData
{
    bool IsEnd { get; set; }
}
