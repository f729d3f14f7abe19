/*
 * Lays the shifts that are set by name out as plain arrays, in the order of their fields.
 * GetAutoShadowColorParams has ResetParams fill the arrays anew on each call, so a changed shift
 * shows at the next one, and hands them out with the two vectors.
 */
namespace Halvor.Rendering;

/// <summary>By how much the colours of one kind of thing shift in its shade: by their hue, their saturation and their brightness.</summary>
public sealed class AutoShadowColorParameters : DataAsset
{
    const int Steps = 8;

    public hueShift HUEShift = new();
    public satShift SatShift = new();
    public valShift ValShift = new();
    public string LutName = "";
    public float[]? HueShiftsArray, SatShiftsArray, BrightShiftsArray;
    /// <summary>
    /// Handed out as they stand; ResetParams does not touch them.
    /// </summary>
    public Vector4 ParamsMultipliers, ParamsTweaks;
    public bool _init;

    public void ResetParams()
    {
        var hue = HUEShift.HueShifts;
        // The circle closes with its first entry.
        float[] hues = [hue._HueR, hue._HueR0, hue._HueYR, hue._HueYR0, hue._HueY, hue._HueY0, hue._HueGY, hue._HueGY0, hue._HueG, hue._HueG0,
            hue._HueBG, hue._HueBG0, hue._HueB, hue._HueB0, hue._HuePB, hue._HuePB0, hue._HueP, hue._HueP0, hue._HueRP, hue._HueRP0, hue._HueR];
        // Twenty hues and the first again make 21 entries. An array of 20 is replaced, while a
        // longer one is kept and only its first 21 entries are written.
        if (HueShiftsArray is null || HueShiftsArray.Length < hues.Length)
            HueShiftsArray = new float[hues.Length];
        hues.CopyTo(HueShiftsArray, 0);
        var (sat, bright) = (SatShift.SaturationShifts, ValShift.BrightnessShifts);
        float[] sats = [sat._Sat0, sat._Sat1, sat._Sat2, sat._Sat3, sat._Sat4, sat._Sat5, sat._Sat6, sat._Sat7];
        float[] brights = [bright._Bright0, bright._Bright1, bright._Bright2, bright._Bright3, bright._Bright4, bright._Bright5, bright._Bright6, bright._Bright7];
        // Only a missing array is made here; one that exists must have room for all eight, or
        // CopyTo throws.
        sats.CopyTo(SatShiftsArray ??= new float[Steps], 0);
        brights.CopyTo(BrightShiftsArray ??= new float[Steps], 0);
    }

    /// <summary>
    /// The arrays are the asset's own and not copies: the next call writes into the same ones, so
    /// whoever wants to keep or change the values has to copy them.
    /// </summary>
    public void GetAutoShadowColorParams(out float[] hueShifts, out float[] satShifts, out float[] valShifts, out Vector4 paramsMul, out Vector4 paramsTwk)
    {
        ResetParams();
        (hueShifts, satShifts, valShifts, paramsMul, paramsTwk) = (HueShiftsArray!, SatShiftsArray!, BrightShiftsArray!, ParamsMultipliers, ParamsTweaks);
    }

    [Serializable] public sealed class hueShift { public hueShifts HueShifts; }
    [Serializable] public sealed class satShift { public satShifts SaturationShifts; }
    [Serializable] public sealed class valShift { public brightShifts BrightnessShifts; }

    /// <summary>Ten hues round the circle, each with the one half way to the next.</summary>
    [Serializable]
    public struct hueShifts
    {
        /// <summary>
        /// ResetParams puts them at 0 to 19 in this order, named hues at even places and those
        /// between at odd ones: _HueY lands at 4, _HueY0 at 5.
        /// </summary>
        public float _HueR, _HueR0, _HueYR, _HueYR0, _HueY, _HueY0, _HueGY, _HueGY0, _HueG, _HueG0, _HueBG, _HueBG0, _HueB, _HueB0, _HuePB, _HuePB0, _HueP, _HueP0, _HueRP, _HueRP0;
    }

    [Serializable] public struct satShifts { public float _Sat0, _Sat1, _Sat2, _Sat3, _Sat4, _Sat5, _Sat6, _Sat7; }
    [Serializable] public struct brightShifts { public float _Bright0, _Bright1, _Bright2, _Bright3, _Bright4, _Bright5, _Bright6, _Bright7; }
}
