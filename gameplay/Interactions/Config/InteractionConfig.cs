using Halvor;
using Halvor.Table;
using Orvex.Utility;

namespace Orvex.ZGame.Interaction;

/// <summary>One thing that can be done with somebody or something: a row of the tables, in which another one may replace some columns.</summary>
public sealed class InteractionConfig(InteractiveTableBase base_, InteractionOverrideTableBase? override_ = null)
{
    /// <summary>What is done, step by step. Null until somebody first asks.</summary>
    public List<StageConfig>? StageConfigs { get; set; }

    public int Id => base_.Id;
    public int Uid => override_?.Uid ?? 0;

    /// <summary>By which others name it.</summary>
    public int CfgId => Uid >= 1 ? Uid : Id;

    public int BtnID => override_ is { TriggerBtnId: not 0 and var button } ? button : base_.TriggerBtnId;

    /// <summary>The server has a say.</summary>
    public bool ToServer => override_?.ToServer ?? base_.ToServer;

    public Int32Table TriggerCondition => override_ is { TriggerCondition: { Length: > 0 } own } ? own : base_.TriggerCondition;
    public Int32Table Condition => override_ is { Condition: { Length: > 0 } own } ? own : base_.Condition;
    public int ConditionFailTips => base_.ConditionFailTips;
    public bool ConditionShowTips => base_.ConditionShowTips;
    public StringTripleArray ActionStage => override_ is { ActionStage: { Length: > 0 } own } ? own : base_.ActionStage;
    public EInteractionTriggerType TriggerMode => (EInteractionTriggerType)base_.TriggerMode;
    public EInteractiveTriggerType TriggerType => (EInteractiveTriggerType)base_.TriggerType;
    public NumberArray TriggerRange => override_ is { TriggerRange: { Length: > 0 } own } ? own : base_.TriggerRange;
    public Vector3 TriggerOffsets => override_ is { TriggerOffsets: var own } && !ZMathExtension.V3IsZero(own) ? own : base_.TriggerOffsets;
    public bool IgnoreRangeLimit => base_.IgnoreRangeLimit;

    /// <summary>Degrees; 0 and 360 for any facing.</summary>
    public int TriggerAngle => base_.TriggerAngle;

    public InteractionCheck.SpeedDirType TriggerSpeedDir => (InteractionCheck.SpeedDirType)base_.TriggerSpeedDir;

    /// <summary>Several may do it at once.</summary>
    public bool IsMore => base_.IsMore > 0;

    /// <summary>The player does nothing else meanwhile.</summary>
    public bool IsContinuous => base_.IsContinuous;

    public int Insightusable => base_.Insightusable;
    public int ModelInvisible => base_.ModelInvisible;
    public int SortId => base_.SortId;
    public int TipsGroup => base_.TipsGroup;

    /// <summary>Looked at in every frame, not in one of ten.</summary>
    public int UpdateRateType => base_.UpdateRateType;

    public StringArray PlayerActionStart => base_.PlayerActionStart;
    public StringArray PlayerActionLoop => base_.PlayerActionLoop;
    public StringArray PlayerActionEnd => base_.PlayerActionEnd;
    public int PerformPosType => override_ is { PerformPosType: not 0 and var own } ? own : base_.PerformPosType;
    public NumberArray PerformPosParam => override_ is { PerformPosParam: { Length: > 0 } own } ? own : base_.PerformPosParam;
    public NumberTable AdaptIKParam => base_.AdaptIKParam;

    /// <summary>Seconds.</summary>
    public int Cooldown => override_ is { Cooldown: not 0 and var own } ? own : base_.Cooldown;

    public Int32Array PlayerStateWhitelist => base_.PlayerStateWhitelist;
    public bool NeedStopRide => base_.NeedStopRide;
    public EAbortType AbortType => (EAbortType)base_.AbortType;
    public Int32Array SubInteraction => base_.SubInteraction;

    /// <summary>Of all that share one, only the nearest can be done; 0 for none.</summary>
    public int TagId => base_.TagID;

    public bool KeepActionOnExit => base_.KeepActionOnExit;
}
