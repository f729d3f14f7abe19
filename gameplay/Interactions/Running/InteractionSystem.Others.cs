/*
 * Plays the interactions of characters other than the player as the server reports them. Entering
 * builds the stage list and catches up with the reported stage, a change of stage replays the
 * steps up to it, and leaving ends the stages and resets the fields that name the interaction. In
 * between, updateCharInteractionStage keeps running actions going. A character's stage index is a
 * place in its list, not the server's stage number, and PlaceOf turns the number into the place.
 */
using Orvex.ZGame.Interaction.Action;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// Other characters do what the server says.
partial class InteractionSystem
{
    void updateCharInteractionStage()
    {
        // Guard gets the system and the character as arguments, so the lambda can be static and
        // captures nothing.
        foreach (var aspect in stageQuery_)
            if (aspect.Entity is ZEntity { IsPlayer: false } character && ZEntityHelper.GetEntityNeedUpdate(character) && character.GetInteractionStageDataList() is { Count: > 0 })
                Guard(this, character, static (system, character) => system.UpdateOther(character));
    }

    void UpdateOther(ZEntity character)
    {
        var stages = character.GetInteractionStageDataList()!;
        if (character.GetInteractionStageIndex() is var index && index >= stages.Count || TemplateOf(character) is not { } template)
            return;
        foreach (var action in ((InteractionStageData)stages[index]).ActionDataList)
            if (action.State == EInteractionActionState.Running && LogicOf(action) is IInteractionActionLogicUpdateChar logic)
            {
                logic.UpdateChar(action, template, character);
                // Ends the action only. The stage moves on when the server says so, through
                // onCharInteractionStageChange.
                if (LogicOf(action).CanEnd(action, template, character))
                    action.State = EInteractionActionState.Ended;
            }
    }

    void onCharEnterInteraction(ZEntity character)
    {
        if (character is not { EntType: EEntityType.EntChar, IsPlayer: false })
            return;
        // For a static object, the template is added here by object and position. An object id
        // below 1 means that the host's own templates are searched.
        var template = character.GetStaticInteractionObjId() < 1 ? TemplateOf(character)
            : interactionManager_.AddStaticInteractionTemplate(character.GetInteractionUuid(), character.GetStaticInteractionObjId(), character.GetStaticInteractionPosId());
        if (template?.InterCfg == null)
            return;
        interactionManager_.BeginCharInteractionStage(template, character);
        // The list is there only after BeginCharInteractionStage has filled it. With -1 no stage
        // in it has begun, and nothing is replayed.
        if (character.GetInteractionStageDataList() is not { } stages || PlaceOf(stages, character.GetAttrInteractionStage()) is not (>= 0 and var now))
            return;
        character.SetInteractionStageIndex(now);
        // A character may be met in the middle of an interaction: with now at 2, places 0 and 1
        // are replayed as over and 2 as running.
        for (var i = 0; i <= now; i++)
            Replay((InteractionStageData)stages[i], template, character, i < now);
    }

    void onCharInteractionStageChange(ZPureEntity entity)
    {
        // A stage that is reported before the character is in the interaction state is left to
        // onCharEnterInteraction, which reads the same attribute.
        if (entity is not ZEntity { IsPlayer: false } character || character.StateMachine.CurrentState != EActorState.ActorStateInteraction
            || character.GetInteractionStageDataList() is not { } stages || TemplateOf(character) is not { } template)
            return;
        var now = PlaceOf(stages, character.GetAttrInteractionStage());
        // No stage is jumped over: from 0 to 2, it ends 0, begins 1, ends 1 and begins 2. Place i
        // + 1 exists because now is a place in the list. An equal or earlier stage, or -1, does
        // nothing.
        for (var i = character.GetInteractionStageIndex(); i < now; i++)
        {
            Replay((InteractionStageData)stages[i], template, character, true);
            // Moved on before the next stage begins, so that its logic already finds the new
            // index.
            character.SetInteractionStageIndex(i + 1);
            Replay((InteractionStageData)stages[i + 1], template, character, false);
        }
    }

    void onCharLeaveInteraction(ZEntity character)
    {
        if (character.IsPlayer)
            interactionManager_.AbortPlayerInteraction();
        else if (character.EntType == EEntityType.EntChar)
        {
            var uuid = character.GetInteractionUuid();
            if (interactionManager_.GetCharInteractionTemplate(uuid, character.GetInteractionCfgId(), character) is { } template)
            {
                // Goes before EndCharInteractionStage, which clears the very stages that are ended
                // here.
                if (character.GetInteractionStageDataList() is { } stages)
                    endInteraction(stages, template, character);
                interactionManager_.EndCharInteractionStage(template, character);
            }
            // Counterpart of the template added on entering. It is removed by uuid and position,
            // so the position is reset only after that.
            if (character.GetStaticInteractionObjId() > 0)
            {
                interactionManager_.TryRemoveStaticInteractionTemplate(uuid, character.GetStaticInteractionPosId());
                character.SetStaticInteractionObjId(0);
                character.SetStaticInteractionPosId(0);
            }
            character.SetInteractionUuid(0);
            character.SetInteractionCfgId(0);
            character.SetInteractSitStage(EInteractSitStage.ENone);
        }
    }

    void Replay(InteractionStageData stage, InteractionTemplate template, ZEntity character, bool isOver)
    {
        // States are set before the logic is called, so it finds them up to date. A stage that is
        // over gets only SyncStageEnd, without a begin before it.
        stage.State = isOver ? EInteractionStageState.Ended : EInteractionStageState.Running;
        foreach (var action in stage.ActionDataList)
        {
            action.State = isOver ? EInteractionActionState.Ended : EInteractionActionState.Running;
            if (isOver)
                LogicOf(action).SyncStageEnd(action, template, character);
            else
                LogicOf(action).SyncStageBegin(action, template, character);
        }
    }

    InteractionTemplate? TemplateOf(ZEntity character) =>
        interactionManager_.GetCharInteractionTemplate(character.GetInteractionUuid(), character.GetAttrInteractionId(), character);

    /// <summary>The server counts all stages, the list lacks those without work for the client. The last one that has begun; -1 for none.</summary>
    static int PlaceOf(DAraz.Pool.Collections.ZList<DAraz.Pool.IObjPooled> stages, int stage)
    {
        // Relies on StageIndex rising along the list. With the indexes 0, 2 and 3, stage 1 gives
        // place 0, stage 2 gives place 1, and stage 9 gives place 2.
        var place = -1;
        for (var i = 0; i < stages.Count && ((InteractionStageData)stages[i]).StageIndex <= stage; i++)
            place = i;
        return place;
    }
}
