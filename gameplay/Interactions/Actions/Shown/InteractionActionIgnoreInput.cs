/*
 * Blocks or frees the inputs of a bit mask under the source EInteraction. OnBegin applies the
 * configured switch and mask, while OnAbort clears ignores of that source without looking at the
 * config.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Takes keys away from the player, until another action gives them back.</summary>
[RegisterService]
public sealed class InteractionActionIgnoreInput : InteractionActionLogicBase
{
    const int Operation = 1, AbortOperation = 101;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionIgnoreInput;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionIgnoreInputConfigData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionIgnoreInputConfigData)configData;
        var isKnown = config.TryGet(1, out var isIgnored);
        config.IsIgnore = isIgnored == 1;
        // The length is checked first because index 2 exists only from three parameters on. With
        // fewer, bits 0 to 31 are set; text that is no number gives 0, and "5" sets bits 0 and 2.
        config.InputMask = config.ActionParam.Length < 3 ? uint.MaxValue : ulong.TryParse(config.ActionParam[2], out var mask) ? mask : 0;
        return isKnown;
    }

    /// <summary>
    /// The source goes in as a bit here, but as the plain enum value in SetInputIgnore.
    /// </summary>
    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        ZIgnoreMgr.Instance.ClearAllIgnore(1 << (int)EIgnoreMaskSource.EInteraction, -1, AbortOperation);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionIgnoreInputConfigData)data.ActionConfigData;
        ZIgnoreMgr.Instance.SetInputIgnore(config.InputMask, config.IsIgnore, EIgnoreMaskSource.EInteraction, Operation);
    }
}
