/*
 * Carries a time scale; Release sets it to 1, while a new instance starts at 0.
 */
namespace Magic;

public sealed class TimeScaleChange
{
    public float timeScale;

    public void Release() => timeScale = 1;
}
