namespace Orvex.ZGame.Interaction.Action;

public sealed class ShowCutSceneAndWaitData : InteractionActionDataBase
{
    /// <summary>The cutscene is over, or could not be played.</summary>
    public bool IsEnd { get; set; }
}
