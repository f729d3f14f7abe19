/*
 * Works out blinking and talking from time alone, and picks face indices and slider values from an
 * actor's face data. The index methods use these cycles in dialog mode, if the data allows it, and
 * the default index outside it. Nothing is stored, so equal times and offsets give equal faces,
 * and a different offset shifts the cycle.
 */
using Cutscene;
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>How eyes blink and mouths talk by themselves, and which state of a face that is.</summary>
public static class EmoteUtil
{
    /// <summary>
    /// In seconds, at 30 frames each. A blink round is 3 seconds open and 0.2 of blink in steps of
    /// 2 frames: half shut from 3, shut from about 3.067, half shut again from 3.133. A talk round
    /// has four steps of 4 frames: closed, half open, open, half open.
    /// </summary>
    const double Frame = 1 / 30.0, Open = 3, BlinkStep = 2 * Frame, Blink = 3.2, TalkStep = 4 * Frame, Talk = 16 * Frame;
    const int Opened = 0, Half = 1, Shut = 2;

    /// <returns>0 for open, 1 for half shut, 2 for shut</returns>
    public static int GetEyeAutoType(float time, float offset) => ((double)(time + offset) % Blink) switch
    {
        < Open => Opened,
        >= Open + BlinkStep and < Open + 2 * BlinkStep => Shut,
        _ => Half,
    };

    /// <returns>an <see cref="ActorMouthType"/></returns>
    public static int GetMouthAutoType(float time, float offset) => ((double)(time + offset) % Talk) switch
    {
        < TalkStep => (int)ActorMouthType.Close,
        >= 2 * TalkStep and < 3 * TalkStep => (int)ActorMouthType.Open,
        _ => (int)ActorMouthType.HalfOpen,
    };

    public static int GetEyeIndex(bool dialogMode, ActorFaceData data, float time, float offset) => !dialogMode ? data.EyeDefaultIndex : data.HasEyeAuto ? GetEyeAutoType(time, offset) : 0;

    public static int GetMouthIndex(bool dialogMode, ActorFaceData data, bool openMouthAuto, float time, float offset) =>
        !dialogMode ? data.MouthDefaultIndex : data.HasMouthAuto && openMouthAuto ? GetMouthAutoType(time, offset) : 0;

    /// <summary>
    /// Count means that no slider fits; the controllers' Slide ignores it as out of range.
    /// </summary>
    public static EAnimHeadLayerAdj SpecialLayer2LayerAdj(ActorFaceSpecialLayer layer) => layer switch
    {
        ActorFaceSpecialLayer.PupilPos => EAnimHeadLayerAdj.AdjEILayer,
        ActorFaceSpecialLayer.EyeHighlightPos => EAnimHeadLayerAdj.AdjEHLayer,
        ActorFaceSpecialLayer.PupilSize => EAnimHeadLayerAdj.AdjEyeSizeLayer,
        _ => EAnimHeadLayerAdj.Count,
    };

    public static Vector2 GetSpecialStateParam(ActorFaceSpecialStateData state, float progress)
    {
        if (state.Vector2 is not { } data)
            return default;
        // Each axis is scaled by its own curve: an X of 0.5 with a curve value of 0.4 at this
        // progress gives 0.2.
        return data.EnableCurve ? new(data.Vector2.X * data.XCurve.At(progress), data.Vector2.Y * data.YCurve.At(progress)) : data.Vector2;
    }
}
