using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Takes it from the character, whatever becomes of the interaction.</summary>
[RegisterService]
public sealed class InteractionActionRemoveClientBuff : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRemoveClientBuff;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionRemoveClientBuffConfigData();

    public override bool InitConfig(InteractionActionConfigDataBase configData)
    {
        var isKnown = configData.TryGet(1, out var buff);
        ((InteractionActionRemoveClientBuffConfigData)configData).BuffId = buff;
        return isKnown;
    }

    public override void Abort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    public override void InteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    public override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnBegin(data, template, character);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (character is { } owner)
            ZEntityHelper.DeleteClientBuff(owner, ((InteractionActionRemoveClientBuffConfigData)data.ActionConfigData).BuffId);
    }
}
