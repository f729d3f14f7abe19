/*
 * Follows the host's automatic battle switch: on a change it sets the tree to repeat if switched
 * on, then tells the host's listeners by an event.
 */
using Orvex.Core;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Lets the player's character fight by itself, or gives it back.</summary>
public sealed class PlayerAIWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.EAutoBattleSwitch)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        var isOn = Host.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch);
        if (isOn)
            Host.GetComponent<AIComp>()?.SetTreeRunMode(EAIRunMode.EAIRunModeRepeat);
        // A slot cached under the old mode must not carry over into the new one.
        if (Host.GetComponent<PlayerSkillInputComp>() is { } input)
            input.SkillInputMgr.AICachePressSlot = 0;
        Host.FireEvent(EEventLocalType.AIEnabled, isOn);
        // Only switching off is written to the settings here, and only in PC mode.
        if (!isOn && GameContext.IsPlayInPCMode)
            ZSettingUtility.SetSettingValueBool((int)EnumSettingID.AutoBattle, false);
        ZIndicatorMgr.Instance.TryCancelIndicator(true, true);
    }
}
