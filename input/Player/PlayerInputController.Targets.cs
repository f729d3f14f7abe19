/*
 * Passes the wishes of a fight on to the player's target component, to the settings and to the
 * scripts. The handlers drop what the moment forbids, such as a click on the interface or a press
 * while riding, and the public methods check masks and settings, so scripts that call them skip
 * only the first kind of check.
 */
using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex.ZInput;

// Keeps an eye on one enemy, and the other keys of a fight.
partial class PlayerInputController
{
    const int NoWeaponMessage = 150009;

    /// <summary>Locks the target, or the next one; after the last of them none.</summary>
    public void LockTargetOrCancel()
    {
        if (CanLock)
            ZEntityMgr.Instance.PlayerEnt?.TargetComp?.LockTargetOrCancel();
    }

    public void CancelLockTarget()
    {
        if (CanLock)
            ZEntityMgr.Instance.PlayerEnt?.TargetComp?.CancelLock();
    }

    /// <param name="state">1 for a press, 2 for its end</param>
    public void UseResonanceSkill1(int state)
    {
        if (!IsIgnored(EInputMask.Resonance1))
            CallLuaBridge.DispatchEvent("ResonanceSkill1", state);
    }

    /// <inheritdoc cref="UseResonanceSkill1"/>
    public void UseResonanceSkill2(int state)
    {
        if (!IsIgnored(EInputMask.Resonance2))
            CallLuaBridge.DispatchEvent("ResonanceSkill2", state);
    }

    /// <summary>
    /// Holds for cancelling as well: with LockOpen at 0 neither locking nor its end goes through.
    /// </summary>
    static bool CanLock => !IsIgnored(EInputMask.LockTarget) && ZSettingUtility.GetSettingValueInt(EnumSettingID.LockOpen, out _) != 0;

    void processLockTarget(InputActionEventArgs args)
    {
        // The action may sit on a button of the mouse, and a click on a screen must not change the
        // target.
        if (!ZMouseManager.Instance.IsClickingUI())
            LockTargetOrCancel();
    }

    void processCancelLockTarget(InputActionEventArgs args)
    {
        if (!ZMouseManager.Instance.IsClickingUI())
            CancelLockTarget();
    }

    void handleUseResonanceSkill1(InputActionEventArgs args) => PressResonance(UseResonanceSkill1);
    void handleUseResonanceSkill1Release(InputActionEventArgs args) => UseResonanceSkill1(2);
    void handleUseResonanceSkill2(InputActionEventArgs args) => PressResonance(UseResonanceSkill2);
    void handleUseResonanceSkill2Release(InputActionEventArgs args) => UseResonanceSkill2(2);

    /// <summary>
    /// Riding stops the press alone; the release handlers don't ask, so a skill begun before
    /// mounting still hears its end. Without a player the press goes through.
    /// </summary>
    static void PressResonance(Action<int> use)
    {
        if (ZEntityMgr.Instance.PlayerEnt?.IsRiding != true)
            use(1);
    }

    void processAutoBattlePress(InputActionEventArgs args)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        // Id 0 means no weapon. The setting is left as it was, and the player gets a message
        // instead.
        if (player.GetAttr<int>(EAttrLocalType.EWeaponId) == 0)
        {
            CallLuaBridge.DispatchEvent("ShowSkillUsingFailedMsg", NoWeaponMessage);
            return;
        }
        var isOn = !ZSettingUtility.GetSettingValueBool(EnumSettingID.AutoBattle, out _);
        ZSettingUtility.SetSettingValueBool((int)EnumSettingID.AutoBattle, isOn);
        CallLuaBridge.DispatchEvent("AutoBattleChange", isOn);
        // Flipped at each switching on and left alone at switching off, so its value doesn't tell
        // whether the mode is on. Starting from false, the first time gives true and the second
        // false.
        if (isOn)
            player.SetAttr(EAttrLocalType.EAutoBattleSwitch, !player.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch));
    }
}
