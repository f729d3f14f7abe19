using Halvor.Table;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>What the tables say about an action. All who do it share it.</summary>
public class InteractionActionConfigDataBase
{
    public EInteractionAction ActionType { get; set; }

    /// <summary>The number of the action, then its parameters.</summary>
    public StringArray ActionParam { get; set; } = null!;

    /// <param name="place">1 for the first parameter</param>
    public bool TryGet(int place, out int value) => int.TryParse(ActionParam[place], out value);
}
