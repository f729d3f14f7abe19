/*
 * Hands the serialized settings of a screen flicker to CameraManager when SetFlicker is called.
 * The component keeps no running state of its own, and Init, UnInit and ClearAll have nothing to
 * do.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>A flicker over the whole picture, for moments that shake the screen.</summary>
public sealed class ZAftertreatment : VeltBehaviour, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "ZAftertreatment";
    public const string SHORT_NAME = "Aftertt";

    /// <summary>
    /// One array for all instances. Readonly guards only the reference, so a write to an element
    /// would show in each later call of SetFlicker.
    /// </summary>
    static readonly float[] s_paramAttr = [1, 1, 0.5f, 0.5f, 1, 0];

    [SerializeField] Color flicker_col_, flicker_col0_, flicker_col1_;
    [SerializeField] float flicker_min_, flicker_width_, rgbSpliGli_dis_, rgbSpliGli_graMask, regflichangeExtent, endtime, halospreadSpeed, lens_Intensity_, lens_Scale_;
    [SerializeField] bool flicker_flip_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    /// <summary>
    /// The three Update calls pass on the looks first, and BeginRGBSplGli_Flicker comes last with
    /// endtime and the extents.
    /// </summary>
    public void SetFlicker()
    {
        var cameras = CameraManager.Instance;
        cameras.UpdateRGBSplitGlitch(true, rgbSpliGli_dis_, rgbSpliGli_graMask);
        cameras.UpdateFlicker(true, true, flicker_col_, flicker_col0_, flicker_col1_, flicker_min_, flicker_width_, flicker_flip_, false, null);
        cameras.UpdateLensDistortion(true, 0, s_paramAttr);
        cameras.BeginRGBSplGli_Flicker(endtime, halospreadSpeed, regflichangeExtent, lens_Scale_, lens_Intensity_);
    }
}
