namespace VeltEngine;

/// <summary>Counts game time: it stands still at time scale 0.</summary>
public sealed class WaitForSeconds(float seconds)
{
    public float Seconds => seconds;
}
