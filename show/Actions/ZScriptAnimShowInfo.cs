/*
 * Moves the host's model between the record's two positions over the clip's duration, begins anew
 * with each loop and ends the motion on stop.
 */
namespace Orvex.ZGame;

/// <summary>The whole body goes from one place to another.</summary>
public sealed class ZScriptAnimShowInfo : ZShowInfo<ZScriptAnimShowInfo, ScriptAnimData>
{
    protected override void OnShow()
    {
        var share = Data.Share;
        Host?.Model?.SetAttrModelScriptAnim(share.StartPos, share.EndPos, ClipDurationTime, share.CurveEase, share.CurveManual);
    }

    protected override void OnStartLoop() => OnShow();
    protected override void OnStop() => Host?.Model?.SetAttrModelScriptAnimStop();
}
