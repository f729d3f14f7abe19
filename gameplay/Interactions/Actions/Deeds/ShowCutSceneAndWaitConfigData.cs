/*
 * Carries the cutscene number from OnInitConfig to OnBegin.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class ShowCutSceneAndWaitConfigData : InteractionActionConfigDataBase
{
    public int CutSceneId { get; set; }
}
