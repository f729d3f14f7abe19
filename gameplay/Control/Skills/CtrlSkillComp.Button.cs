/*
 * Follows the skill button while a skill runs: it times the press, counts clicks and passes on
 * presses and releases. onStageUpdateBefore adds the press time ahead of a stage update and
 * checkSkillBtnState looks for a change after it; TellOfButton then either fires the trigger in
 * the battle logic or reports it to the server. The totals live in the player's
 * SkillSlotComponent: two are cleared at the end of a stage, the others when the skill stops or is
 * left.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// The skill's button while the skill runs, and what the server hears.
partial class CtrlSkillComp
{
    /// <summary>As told last.</summary>
    bool beforeBtnState_;

    /// <summary>The stage itself acts on the button: the server hears of it only when it does.</summary>
    bool hasBtnTriggerOrCondition_;

    /// <summary>
    /// Null without a player or an input component. Callers take that as no news, neither a press
    /// nor a release.
    /// </summary>
    static bool? IsButtonPressed => Player?.SkillInputComp?.SkillInputMgr.IsPress;

    void TakeButton(int skillUuid)
    {
        // A skill counts as begun by a press. If the button is already up at the first check, that
        // is a change from true to false and gives one click.
        beforeBtnState_ = true;
        SendTrigger((int)EStageTrigger.EStageTrigger_OnBtnPress, skillUuid);
    }

    void EnterStageOfButton(StageLogicInfo logic, int skillUuid)
    {
        // Trigger types from OnBtnPress upwards count, and so does a lower type if one of its
        // conditions asks for click count or press time. A null list on the way yields null, which
        // "== true" turns into false.
        hasBtnTriggerOrCondition_ = logic.StageTriggerList?.Exists(static trigger => trigger.TriggerType >= (int)EStageTrigger.EStageTrigger_OnBtnPress
            || trigger.ConditionGroupList?.Exists(static group => group.Conditions?.Exists(static condition =>
                (EConditionType)condition.ConditionType is EConditionType.Condition_ClickCount or EConditionType.Condition_PressTime) == true) == true) == true;
        // Told even though nothing has changed, so that a button held since the stage before
        // counts as a press in this one too.
        if (IsButtonPressed is { } isPressed)
            TellOfButton(skillUuid, isPressed);
    }

    void onStageUpdateBefore(LogicRuntimeBlock block, float deltaTime)
    {
        // Press time runs at the speed of the skill: with a battle speed of 1 and a stage factor
        // of 1.5, holding for 0.1 seconds adds 0.15. It is set before the stage update because
        // OnStageUpdate hands it to the hit detection.
        block.BlockData.TimeFactor = Host.GetAttrBattleFrameSpeed() * Host.GetAttrSkillStageTimeFactor();
        if (IsButtonPressed != true)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player!);
        writer.Value.PressTimeEveryStage += block.BlockData.TimeFactor * deltaTime;
        writer.Value.PressTimeOnce += block.BlockData.TimeFactor * deltaTime;
    }

    /// <summary>A click counts when the button is let go.</summary>
    void checkSkillBtnState(LogicRuntimeBlock block, float deltaTime)
    {
        if (IsButtonPressed is not { } isPressed || isPressed == beforeBtnState_)
            return;
        beforeBtnState_ = isPressed;
        if (!isPressed)
            using (var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player!))
            {
                writer.Value.ClickCountAllSkill++;
                writer.Value.ClickCountEveryStage++;
            }
        TellOfButton(block.BlockData.Uuid, isPressed);
    }

    void TellOfButton(int skillUuid, bool isPressed)
    {
        var trigger = isPressed ? EStageTrigger.EStageTrigger_OnBtnPress : EStageTrigger.EStageTrigger_OnBtnUp;
        if (hasBtnTriggerOrCondition_)
            BattleLogicHelper.FireEventTrigger(trigger, -1, null);
        else
            SendTrigger((int)trigger, skillUuid);
    }

    void syncSkillStageEnd(LogicRuntimeBlock block)
    {
        // Only the totals of the stage go back to 0; PressTimeOnce and ClickCountAllSkill run on
        // into the next stage.
        if (Player != null)
            using (var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player))
                (writer.Value.PressTimeEveryStage, writer.Value.ClickCountEveryStage) = (0, 0);
        if (!block.IsListenServer)
            FightReports.Send(block, static (server, block) => server.ClientStageEnd(block.StageData.StageIdx, block.BlockData.NextStageIdx, ZServerTime.Instance.GetServerTime(),
                block.BlockData.BeforePassConditionGroupId, block.BlockData.Uuid, block.BlockData.BeforePassTriggerIdx));
    }

    /// <summary>
    /// A static lambda cannot capture, so the values travel in a tuple. Server time is read when
    /// the lambda runs.
    /// </summary>
    static void SendTrigger(int trigger, int skillUuid) => FightReports.Send((trigger, skillUuid), static (server, report) =>
        server.SyncSkillStageTrigger(report.trigger, ZServerTime.Instance.GetServerTime(), report.skillUuid));

    static void ClearClicks()
    {
        if (Player == null)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player);
        writer.Value.ClickCountAllSkill = 0;
    }
}
