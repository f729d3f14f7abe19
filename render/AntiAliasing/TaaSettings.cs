namespace Halvor.Rendering;

/// <summary>How much of a picture comes from those before it.</summary>
[Serializable]
public sealed class TaaSettings
{
    public float MaxHistoryWeight = 0.95f, MinHistoryWeight = 0.7f;
    /// <summary>How quickly the share falls from the most to the least while the view moves; in screens of motion.</summary>
    public float MotionScaleToHistoryWeight = 6000;
    public float SharpenStrength = 0.5f;
    public bool UseMotionVector = true;
    /// <summary>1: neighbours are weighed by a curve that keeps edges sharp, not by one that softens them.</summary>
    public int TemporalAACatmullRom;
}
