namespace Halvor.Rendering;

/// <summary>Knows the hour by which the pictures of surroundings are mixed.</summary>
public interface IReflectionCaptureTimer
{
    void SetReflectionCaptureTime(float time);
    /// <summary>From 0 to 24; -1 while nobody knows.</summary>
    float GetCurrentTime();
    void UpdateReflectionCubeConfig();
}
