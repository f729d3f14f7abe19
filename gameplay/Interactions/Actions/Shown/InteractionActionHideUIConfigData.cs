/*
 * Keeps whether InteractionActionHideUI hides the screens or shows them.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionHideUIConfigData : InteractionActionConfigDataBase
{
    public bool IsHide { get; set; }
}
