namespace Orvex.ZGame.Interaction.Action;

/// <summary>An action that the player works on in every frame.</summary>
public interface IInteractionActionLogicUpdate
{
    void Update(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);
}
