/*
 * Builds the list of texts by which a target describes itself to scripts. GetGoalArray puts three
 * common entries first, and OwnGoal adds those of the target's own kind, chosen by its runtime
 * type. The entries carry no names, so their position alone tells what they are: changing the
 * order or leaving one out would shift those behind it. For that reason Text writes a missing
 * value as 0 or False instead of dropping it.
 */
using System.Globalization;

namespace Weftwright.Logic;

partial class EPFlowEvaluatorTarget
{
    /// <summary>The goal as scripts read it: what is asked for, how often and in which scene, then what some kinds add. Missing records count as zeros.</summary>
    public string[] GetGoalArray() => [Text((int?)targetRes?.targetType), Text(targetRes?.count), Text(targetRes?.sceneId), .. OwnGoal()];

    /// <summary>
    /// In these patterns var r also matches null, so a target without a record still reaches the
    /// arm of its kind and gives its fixed entries. An NpcFlow target without a record adds 0 and
    /// 0, five entries in all. FinishOperate describes just the first entity of its list; an empty
    /// list, or a null first entity, gives two zeros. Items come last in their arms because their
    /// number varies. A kind without an arm adds nothing.
    /// </summary>
    string[] OwnGoal() => this switch
    {
        EPFlowEvaluatorTargetAutoCutscene { autoCutsceneRes: var r } => [Text(r?.cutsceneId), Text((int?)r?.blackMaskType), Text(r?.waitId), Text(r?.useWhiteMask)],
        EPFlowEvaluatorTargetAutoFlow { autoFlowRes: var r } => [Text(r?.flowId), Text((int?)r?.blackMaskType), Text(r?.waitId), Text(r?.useWhiteMask)],
        EPFlowEvaluatorTargetClientAutoCutscene { clientAutoCutsceneRes: var r } => [Text(r?.cutsceneId), Text((int?)r?.blackMaskType), Text(r?.waitId), Text(r?.useWhiteMask)],
        EPFlowEvaluatorTargetAutoOpenUi { autoOpenUiRes: var r } => [Text(r?.functionTableId)],
        EPFlowEvaluatorTargetBartending { bartendingRes: var r } => [Text(r?.wineId)],
        EPFlowEvaluatorTargetClientCreateNpc { clientCreateNpcRes: var r } => [Text(r?.targetSceneId), Text(r?.npcGUID)],
        EPFlowEvaluatorTargetClientRemoveNpc { clientRemoveNpcRes: var r } => [Text(r?.targetSceneId), Text(r?.npcGUID)],
        EPFlowEvaluatorTargetClientCreateZone { clientCreateZoneRes: var r } => [Text(r?.targetSceneId), Text(r?.zoneUid)],
        EPFlowEvaluatorTargetClientRemoveZone { clientRemoveZoneRes: var r } => [Text(r?.targetSceneId), Text(r?.zoneUid)],
        EPFlowEvaluatorTargetClientEpisodeStart { clientEpisodeRes: var r } => [Text(r?.episodeId)],
        EPFlowEvaluatorTargetClientEpisodeEnd { clientEpisodeRes: var r } => [Text(r?.episodeId)],
        EPFlowEvaluatorTargetClientShowItem { clientShowItemRes: var r } => [Text(r?.npcId), Text(r?.presentationFlowId), .. Items(r?.items)],
        EPFlowEvaluatorTargetClientSubmitItem { clientSubmitItemRes: var r } => [Text(r?.npcId), Text(r?.presentationFlowId), .. Items(r?.items)],
        EPFlowEvaluatorTargetDoExpression { doExpressionRes: var r } => [Text(r?.zoneUId), Text(r?.actionId), Text(r?.facialLibraryId)],
        EPFlowEvaluatorTargetEntityPhoto { entityPhotoRes: var r } => [Text(r?.entityType), Text(r?.entityUId), Text(r?.PhotoParamId)],
        EPFlowEvaluatorTargetFinishOperate { finishOperateRes: var r } => r?.entityList is [{ } first, ..] ? [Text((int)first.entityType), Text(first.entityUid)] : [Text(0), Text(0)],
        EPFlowEvaluatorTargetInMapArea { inMapAreaRes: var r } => [Text(r?.sceneAreaId)],
        EPFlowEvaluatorTargetNpcFlow { npcFlowRes: var r } => [Text(r?.npcId), Text(r?.flowId)],
        EPFlowEvaluatorTargetTime { timeRes: var r } => [Text(r?.time), Text(r?.showUI), Text(r?.succeedMessageId), Text(r?.failMessageId)],
        EPFlowEvaluatorTargetUnionFreight { doExpressionRes: var r } => [Text(r?.result)],
        _ => [],
    };

    /// <summary>
    /// Flattens the items into pairs: 2 of object 5 and 1 of object 7 become 5, 2, 7, 1. A null
    /// item still gives 0, 0, so the pairs stay aligned; a null list gives nothing.
    /// </summary>
    static IEnumerable<string> Items(List<TargetObjIdCount>? items) => (items ?? []).SelectMany(item => new[] { Text(item?.objId), Text(item?.objCount) });

    // Scripts take these apart again, whatever the language of the system.
    static string Text(int? value) => (value ?? 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Gives True or False with a capital letter in every culture.
    /// </summary>
    static string Text(bool? value) => (value ?? false).ToString();
}
