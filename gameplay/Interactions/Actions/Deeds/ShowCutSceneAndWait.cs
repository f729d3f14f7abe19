/*
 * Starts a cutscene and keeps the interaction at this action until it stops. OnInitConfig puts the
 * cutscene number into the config, OnBegin passes it with the data of this use to Play and doesn't
 * wait, and CanEnd only reads IsEnd. That flag is the one link between the running cutscene and
 * the interaction.
 */
using DAraz.Pool;
using Orvex.ZGame.DI;
using Orvex.ZGame.Timeline;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Plays a cutscene and waits for its end.</summary>
[RegisterService]
public sealed class ShowCutSceneAndWait : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionShowCutSceneAndWait;

    public override InteractionActionConfigDataBase NewConfigData() => new ShowCutSceneAndWaitConfigData();

    public override InteractionActionDataBase NewData() => new ShowCutSceneAndWaitData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var isKnown = configData.TryGet(1, out var cutscene);
        ((ShowCutSceneAndWaitConfigData)configData).CutSceneId = cutscene;
        return isKnown;
    }

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => ((ShowCutSceneAndWaitData)data).IsEnd;

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Play(((ShowCutSceneAndWaitConfigData)data.ActionConfigData).CutSceneId, (ShowCutSceneAndWaitData)data).Forget();

    static async VeltTask Play(int id, ShowCutSceneAndWaitData data)
    {
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.OnStop) = (id, () => data.IsEnd = true);
        // IsEnd on the right is read after the await, so a stop reported meanwhile isn't lost: a
        // successful start with IsEnd already true gives false || true, which stays true.
        data.IsEnd = !await CutsceneManager.Instance.PlayCutscene(desc, false) || data.IsEnd;
        desc.Recycle();
    }
}
