/*
 * Sends background pictures to scripts and switches the camera's filters directly. SetFilter looks
 * the id up in the filter table: a colour filter changes the look of the camera frame, while a
 * glitch filter hands its settings to PostProcessing2, which starts Pulse. Pulses take their
 * tokens from the shared cancelSource, so a later SetFilter can break off one under way.
 */
using System.Globalization;
using DAraz;
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Weftwright.Logic;

partial class EPFlowCallLuaBridge
{
    /// <summary>
    /// SetFilter starts something only for these two values of FilterType; a filter of another type
    /// merely breaks off a running pulse.
    /// </summary>
    const int ColourFilter = 1, GlitchFilter = 2;

    static readonly ZCancelSource cancelSource = ZCancelSource.Rent();

    public static void SetBackGround(bool isOn, int id, bool needFade) => Send("SET_BACK_GROUND", (isOn, id, needFade), static picture =>
    {
        var table = NewTable();
        table.Set("IsOn", picture.isOn);
        table.Set("BackGroundID", picture.id);
        table.Set("NeedFade", picture.needFade);
        return table;
    });

    public static void SetFilter(int id, bool isOn)
    {
        if (DialogueFilterTableBase.GetTable(false) is not { } filters || !filters.TryGetValue(id, out var filter, true))
            return;
        if (filter.FilterType == ColourFilter)
        {
            if (FarshoreEnvInterface.instance?.EnvMgr?.ControlVolumn is { } volume && volume)
                volume.Enabled = isOn;
            (isOn ? CameraFrameCtrl.Instance.SetFilterAsync(filter.Res) : CameraFrameCtrl.Instance.SetDefineFilterAsync()).Forget();
            // Leaves before CancelAll, so a pulse under way goes on beside the colour filter.
            return;
        }
        cancelSource.CancelAll();
        if (isOn && filter.FilterType == GlitchFilter)
            PostProcessing2(filter.Config);
    }

    /// <summary>Tears the picture's colours apart and lets them come together again: how long, how far, and how soft at the edges.</summary>
    public static void PostProcessing2(StringArray param)
    {
        // The order is duration, distance, softness. With any other number of settings nothing
        // happens.
        if (param.Length == 3)
            Pulse(param[0], param[1], param[2]).Forget();
    }

    static async VeltTask Pulse(string duration, string distance, string gradientMask)
    {
        var token = cancelSource.CreateToken();
        try
        {
            var halfTime = Parse(duration) * 0.5f;
            var (far, soft) = (Parse(distance), Parse(gradientMask));
            for (var time = 0f; time < 2 * halfTime;)
            {
                time += Time.DeltaTime;
                // Rises and falls in a straight line: for a duration of 2, halfTime is 1 and
                // strength is 0.5 at time 0.5, 1 at 1 and 0.5 at 1.5. The last frame may
                // overshoot, where the clamp holds it at 0. A duration of 0 never gets here, so
                // nothing is divided by 0.
                var strength = Math.Clamp(1 - Math.Abs(time / halfTime - 1), 0, 1);
                CameraManager.Instance.UpdateRGBSplitGlitch(true, far * strength, soft * strength);
                await ZTaskUtils.NextFrame(FramePhase.Update, token);
            }
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            // Released first, so that HasToken below speaks of other pulses and not of this one.
            ZCancelSource.ReleaseToken(token);
            // Another pulse may have begun in the meantime.
            if (!cancelSource.HasToken)
                CameraManager.Instance.UpdateRGBSplitGlitch(false, 0, 0);
        }
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike whatever the language of the system.
    /// </summary>
    static float Parse(string number) => float.Parse(number, CultureInfo.InvariantCulture);
}
