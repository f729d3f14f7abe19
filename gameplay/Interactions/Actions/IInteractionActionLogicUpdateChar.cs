namespace Orvex.ZGame.Interaction.Action;

/// <summary>An action that goes on in every frame while others do it, too.</summary>
public interface IInteractionActionLogicUpdateChar
{
    void UpdateChar(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);
}
