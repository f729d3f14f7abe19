/*
 * Makes an interaction last a while and shows a progress bar for it. OnInitConfig reads kind, base
 * duration and trade from the parameters, OnBegin works out the real duration for the character
 * and opens the bar, and CanEnd compares the elapsed time with it. End and abort both close the
 * bar. The casts rely on NewConfigData and NewData creating this action's own types.
 */
using Orvex.Util;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Takes its time, which the player sees. Who is good at a trade is quicker.</summary>
[RegisterService]
public sealed class InteractionActionProgressBar : InteractionActionLogicBase
{
    /// <summary>
    /// Rates are in ten-thousandths, so 2500 takes off a quarter.
    /// </summary>
    const float Whole = 10000;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionProgressBar;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionProgressBarConfigData();

    public override InteractionActionDataBase NewData() => new InteractionActionProgressBarData();

    /// <summary>
    /// Entry 1 is the kind, entry 2 the base duration in milliseconds and entry 3 the trade. The
    /// normal kind does without the trade; for others a missing one makes the configuration fail.
    /// </summary>
    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionProgressBarConfigData)configData;
        if (!config.TryGet(1, out var type) || !config.TryGet(2, out var duration))
            return false;
        (config.DurationType, config.BaseDurationMS) = ((EInteractionProgressBarType)type, duration);
        if (config.DurationType == EInteractionProgressBarType.EInteractionProgressBarTypeNormal)
            return true;
        var isKnown = config.TryGet(3, out var trade);
        config.Param = trade;
        return isKnown;
    }

    /// <summary>
    /// The comparison is strict, so even a duration of 0 does not end in the frame it began.
    /// </summary>
    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        ZTimeUtils.FrameTime - data.StartTime > ((InteractionActionProgressBarData)data).Duration;

    protected override void OnEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Close(template);

    /// <summary>Who is interrupted sees no bar either.</summary>
    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Close(template);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionProgressBarConfigData)data.ActionConfigData;
        // The rate applies first, then the flat bonus comes off: base 4000, rate 2500 and bonus
        // 500 give 0.75 * 4000 - 500 = 2500 ms, which is 2.5 seconds. An unknown kind takes no
        // time.
        var milliseconds = config.DurationType switch
        {
            EInteractionProgressBarType.EInteractionProgressBarTypeNormal => config.BaseDurationMS,
            EInteractionProgressBarType.EInteractionProgressBarTypeLifeProfession =>
                (1 - Skill(character, ETempAttrEffectType.TempAttrInteractionTimeRate, config.Param) / Whole) * config.BaseDurationMS
                - Skill(character, ETempAttrEffectType.TempAttrInteractionTime, config.Param),
            _ => 0,
        };
        var progress = (InteractionActionProgressBarData)data;
        // Large bonuses can push the result below zero, hence the clamp. The switch yields a
        // float, so the division keeps fractions of a second.
        progress.Duration = Math.Max(0, milliseconds) / 1000;
        ZInteractionMgr.Instance.InteractionUIProgressBegin(template.HostUuid, template.InteractionCfgId, progress.Duration);
    }

    /// <summary>
    /// A character without the component or the attribute gets 0, which leaves the base duration
    /// unchanged.
    /// </summary>
    static float Skill(ZEntity character, ETempAttrEffectType effect, int trade) =>
        character.TempAttrComp?.TryGetTempAttrByType(effect, ETempAttrType.TempAttrLifeProfession, trade, out var value) == true ? value : 0;

    static void Close(InteractionTemplate template) => ZInteractionMgr.Instance.InteractionUIProgressEnd(template.HostUuid, template.InteractionCfgId);
}
