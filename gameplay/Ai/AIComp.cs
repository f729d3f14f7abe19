/*
 * Loads, switches and unloads the behaviour tree of its host through ZAIMgr. A player's tree
 * follows the profession, and once loaded it starts only if automatic battle is on; others load
 * theirs when the component is created. While the component lives, the AIEnabled event, shape
 * shifts and leaving a scene switch the tree on or off.
 */
using DAraz.Interface;
using Halvor;
using Orvex.Core;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The mind of somebody whom this client leads: of people whom it made, and of the player in automatic battle.</summary>
public sealed class AIComp : ZComponent, ISceneLifecycle
{
    /// <summary>
    /// Kept in a field so that OnDestroy unregisters the very handler that OnCreate registered.
    /// </summary>
    readonly ZEventHandler<bool> onAIEnabled_;
    readonly Action onloadedFinish_;

    public AIComp() => (onAIEnabled_, onloadedFinish_) = (new(onAIEnabled), onloadedFinish);

    /// <summary>Of the player's tree.</summary>
    public bool Loaded { get; private set; }

    bool IsAutoBattle => Host.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch);

    /// <summary>
    /// The &amp;&amp; binds tighter than the ||: a player always qualifies, anyone else only if not
    /// made by the server and given an AI config file.
    /// </summary>
    public override bool CheckValid() => Host.IsPlayer
        || Host.SourceType != EEntitySourceType.EntitySourceServer && !string.IsNullOrEmpty(Host.GetAttr<string>(EAttrLocalType.EAiConfigFile));

    public override void OnCreate()
    {
        base.OnCreate();
        Loaded = false;
        Host.RegEvent(EEventLocalType.AIEnabled, onAIEnabled_);
        if (!Host.IsPlayer)
        {
            ZAIMgr.Instance.LoadAITree(Host, null, null).Forget();
            return;
        }
        // In PC mode the saved setting for automatic battle is turned off each time the player's
        // component is created.
        if (GameContext.IsPlayInPCMode)
            ZSettingUtility.SetSettingValueBool((int)EnumSettingID.AutoBattle, false);
        LoadFor(Host.GetAttr<int>(EAttrType.AttrProfessionId));
    }

    public override void OnDestroy()
    {
        Host.UnregEvent(EEventLocalType.AIEnabled, onAIEnabled_);
        ZAIMgr.Instance.UnLoadAITree(Host);
        base.OnDestroy();
    }

    public void OnProfessionChanged(int professionId)
    {
        // The old tree goes before the new one is asked for; if the new profession has no config
        // file, the player is left without a tree.
        ZAIMgr.Instance.UnLoadAITree(Host);
        if (Host.IsPlayer)
            LoadFor(professionId);
    }

    public void SetTreeRunMode(EAIRunMode mode)
    {
        // Repeat makes the tree restart when it completes, Single lets it end. Any other mode, or
        // a host without a tree, changes nothing.
        if (ZAIMgr.Instance.GetBehaviorTree(Host.Uuid) is { } tree && mode is EAIRunMode.EAIRunModeRepeat or EAIRunMode.EAIRunModeSingle)
            tree.RestartWhenComplete = mode == EAIRunMode.EAIRunModeRepeat;
    }

    /// <summary>In another shape the profession's skills are gone.</summary>
    public override void OnShapeShift()
    {
        // Any one of three signs is enough: a profession of the shape, replaced attributes, or at
        // least one skill of the shape. The switch for automatic battle stays on, which lets
        // OnResetShapeShiftFinished start the tree again.
        if (IsAutoBattle && (Host.GetAttr<int>(EAttrType.AttrShapeshiftProfessionId) != 0 || Host.GetAttr<bool>(EAttrType.AttrShapeshiftReplaceAttr)
            || Host.GetAttr<RepeatedField<ShapeshiftSkill>?>(EAttrType.AttrShapeshiftSkillIds) is { Count: > 0 }))
            ZAIMgr.Instance.SetAiEnable(Host.Uuid, false);
    }

    public override void OnResetShapeShiftFinished()
    {
        if (IsAutoBattle)
            ZAIMgr.Instance.SetAiEnable(Host.Uuid, true);
    }

    public void OnLeaveScene()
    {
        if (!Host.IsPlayer || !IsAutoBattle)
            return;
        Host.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
        // Nobody hears of the switch between two scenes.
        ZAIMgr.Instance.SetAiEnable(Host.Uuid, false);
    }

    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    void LoadFor(int professionId)
    {
        // A profession without a row or config file loads nothing, so onloadedFinish isn't called
        // for it.
        if (ProfessionTableBase.Rows.TryGetValue(professionId, out var row, false) && !string.IsNullOrEmpty(row.AIConfigFile))
            ZAIMgr.Instance.LoadAITree(Host, row.AIConfigFile, onloadedFinish_).Forget();
    }

    void onloadedFinish()
    {
        Loaded = true;
        // Loading isn't awaited, so the switch and the avatar change are checked as they stand
        // when it ends, not when it began.
        if (Host.IsPlayer && IsAutoBattle && !ZStatusSwitchMgr.Instance.IsStateActive(EStatusSwitch.StatusChangeAvatar))
            ZAIMgr.Instance.SetAiEnable(Host.Uuid, true);
    }

    void onAIEnabled(bool enabled)
    {
        // A player whose profession is still 0 ignores the event; LoadFor picks the tree by
        // profession.
        if (!Host.IsPlayer || Host.GetAttr<int>(EAttrType.AttrProfessionId) != 0)
            ZAIMgr.Instance.SetAiEnable(Host.Uuid, enabled);
    }
}
