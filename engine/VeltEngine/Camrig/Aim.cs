/*
 * Turns a camera so that its target comes to a chosen place in the picture, and writes the result
 * to RawOrientation. Update works out the yaw and pitch that would put it there, and Turn brings
 * each angle closer to its goal. The current and last wanted angles stay in the struct, so it must
 * be kept from frame to frame. A negative deltaTime takes the wanted angles at once.
 */
namespace VeltEngine.Camrig;

/// <summary>The turn of a camera towards its target, from frame to frame.</summary>
struct Aim
{
    /// <summary>Straight up and down there is no heading.</summary>
    const float Steepest = 89.9f;

    float yaw, pitch, wantedYaw, wantedPitch;

    public void Update(in AimSettings settings, ref CameraState state, float deltaTime)
    {
        var to = state.ReferenceLookAt - state.FinalPosition;
        if (to.SquaredLength < 1e-8f)
            return;
        var flat = MathF.Sqrt(to.X * to.X + to.Z * to.Z);
        var half = MathF.Tan(state.Lens.FieldOfView * 0.5f * Mathf.Deg2Rad);
        var aspect = Screen.Height > 0 ? (float)Screen.Width / Screen.Height : 1;
        var right = AngleAt((settings.Screen.X - 0.5f) * 2, half * aspect);
        var up = AngleAt((0.5f - settings.Screen.Y) * 2, half);
        // With the target straight above or below, the current yaw stands in for the missing
        // heading.
        var toYaw = (flat < 1e-4f ? yaw : MathF.Atan2(to.X, to.Z) * Mathf.Rad2Deg) - right;
        var toPitch = Math.Clamp(MathF.Atan2(-to.Y, flat) * Mathf.Rad2Deg + up, -Steepest, Steepest);
        if (deltaTime < 0)
            (yaw, pitch) = (toYaw, toPitch);
        else
        {
            yaw = Turn(yaw, wantedYaw, toYaw, settings.Damping.X, AngleAt(settings.Dead.X, half * aspect), AngleAt(settings.Soft.X, half * aspect), deltaTime);
            pitch = Turn(pitch, wantedPitch, toPitch, settings.Damping.Y, AngleAt(settings.Dead.Y, half), AngleAt(settings.Soft.Y, half), deltaTime);
        }
        (wantedYaw, wantedPitch) = (toYaw, toPitch);
        state.RawOrientation = Quaternion.Euler(pitch, yaw, 0);
    }

    static float AngleAt(float share, float edge) => MathF.Atan(share * edge) * Mathf.Rad2Deg;

    static float Turn(float at, float from, float to, float damping, float dead, float soft, float deltaTime)
    {
        var error = Mathf.DeltaAngle(at, to);
        if (MathF.Abs(error) <= dead)
            return at;
        // The goal is the near rim of the dead zone: for a target at 30 with dead 5, a camera at
        // 10 heads for 25.
        var edge = to - MathF.CopySign(dead, error);
        var before = edge - Mathf.DeltaAngle(from, to);
        // Measured back from edge, the start lies on the same turn: from 350 to 10 it is -10, not
        // 350.
        var next = Damping.Follow(edge - Mathf.DeltaAngle(at, edge), before, edge, damping, deltaTime);
        var left = to - next;
        return soft > dead && MathF.Abs(left) > soft ? to - MathF.CopySign(soft, left) : next;
    }
}
