/*
 * Holds the config id of the buff that InteractionActionRemoveBuffBase deletes.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionRemoveClientBuffConfigData : InteractionActionConfigDataBase
{
    public int BuffId { get; set; }
}
