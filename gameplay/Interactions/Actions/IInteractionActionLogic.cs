using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>How one kind of action is done. It serves everybody at once and remembers nothing: what belongs to one use is in its data.</summary>
public interface IInteractionActionLogic
{
    EInteractionAction ActionType { get; }

    InteractionActionConfigDataBase NewConfigData();

    InteractionActionDataBase NewData();

    /// <summary>Reads the parameters.</summary>
    /// <returns>false if they make no sense; the action is done with what was understood</returns>
    bool InitConfig(InteractionActionConfigDataBase configData);

    /// <summary>Somebody begins the interaction, and will come to this action.</summary>
    void InitStageData(InteractionActionDataBase data, InteractionTemplate template);

    /// <returns>false ends the player's interaction</returns>
    bool Check(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    void Begin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    void End(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    /// <summary>The interaction has been cut off; the action may not even have begun.</summary>
    void Abort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    /// <summary>All has been done, this action maybe long ago.</summary>
    void InteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    /// <summary>The server says that another character has come to it.</summary>
    void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character);

    bool IsTimeout(InteractionActionDataBase data);

    /// <summary>The player has left the place where the interaction begins by itself.</summary>
    void EndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template);
}
