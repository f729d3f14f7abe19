/*
 * Adds vibration, calibration and an optional gamepad layout to the common controller.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class Joystick : Controller
{
    /// <summary>
    /// May be null, so check it before looking up elements through the template.
    /// </summary>
    public GamepadTemplate? Gamepad => throw null!;
    public bool SupportsVibration => throw null!;
    /// <summary>
    /// Each side has its own strength and its own duration in seconds.
    /// </summary>
    public void SetVibration(float left, float right, float leftSec, float rightSec) => throw null!;
    public void StopVibration() => throw null!;
    public string CalibrationXml() => throw null!;
    public bool ImportCalibration(string xml) => throw null!;
}
