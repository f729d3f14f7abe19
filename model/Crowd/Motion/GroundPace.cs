namespace Orvex.ZGame;

/// <summary>How fast a body comes forward, and how its feet keep to the ground with that.</summary>
public struct GroundPace
{
    const float SlowestStep = 0.6f, FastestStep = 1.5f;

    /// <summary>Metres in one frame. Who is set down elsewhere doesn't run there.</summary>
    const float Jump = 5;

    /// <summary>Seconds over which the speed is averaged, since the server's places come in steps.</summary>
    const float Smoothness = 0.15f;

    Vector3 last;
    float speed;

    public void Follow(Vector3 place, float dt)
    {
        var step = place - last;
        last = place;
        step.Y = 0;
        speed += ((step.Length < Jump ? step.Length / dt : 0) - speed) * (1 - MathF.Exp(-dt / Smoothness));
    }

    /// <param name="usual">metres a second that the steps are made for; 0 for what is no step</param>
    public readonly float RateFor(float usual) => usual > 0 ? Math.Clamp(speed / usual, SlowestStep, FastestStep) : 1;
}
