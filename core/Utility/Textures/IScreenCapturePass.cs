using VeltEngine;

namespace Orvex.Utility;

/// <summary>The step of drawing a frame that copies the finished picture.</summary>
public interface IScreenCapturePass
{
    /// <summary>Whether the present renderer has the step.</summary>
    bool IsRuntimeActive { get; }

    /// <summary>Where the next frame is copied to; the step clears it once it has done so.</summary>
    RenderTexture? CaptureRT { get; set; }
}
