/*
 * Keeps whether InteractionActionHideHud hides the display or shows it.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionHideHudConfigData : InteractionActionConfigDataBase
{
    public bool IsHide { get; set; }
}
