using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>A kind of jump, which may have several steps: jumps out of the jump before.</summary>
public sealed class ParkourJumpConfig(JumpTableBase row)
{
    /// <summary>Driven by speeds, or along an authored curve.</summary>
    public EJumpPathType PathType => row.MovePath.Length > 0 ? EJumpPathType.EPath : EJumpPathType.EVelocity;

    public string PathCurveName => row.MovePath;

    public int StepCount => row.JumpUpSpeed.Length;

    /// <summary>The horizontal speed to begin with; 0 for that of whoever jumps.</summary>
    public float HV0 => row.DefaultSpeed;

    /// <summary>The least horizontal speed once the stick was let go on the way.</summary>
    public float HV1 => row.ReOperateDefaultSpeed;

    /// <summary>What the held stick adds.</summary>
    public float HVt1 => row.OperateSpeed;

    /// <summary>What it adds once it was let go on the way.</summary>
    public float HVt2 => row.ReOperateSpeed;

    public float LowGravityHorSpeedRatio => row.LowGravityHorSpeedRatio;

    public bool IsShowFootLine => row.IsShowFootLine;

    /// <summary>How the feet shine, by steps.</summary>
    public FootLightConfig[] FlConfigArr => field ??=
        [.. Enumerable.Range(0, StepCount).Select(step => new FootLightConfig(Of(row.ShaderBrightness, step), Of(row.ShaderLength, step), row.ShaderIsBreath[step] != 0))];

    // Steps beyond the last are like it.

    public float GetVerVelocity(int jumpStep) => Of(row.JumpUpSpeed, jumpStep);

    /// <summary>Seconds before take-off.</summary>
    public float GetDelay(int jumpStep) => Of(row.PrepareTime, jumpStep);

    public float GetWindDrag(int jumpStep) => Of(row.WindDragCoefficient, jumpStep);

    /// <summary>Seconds until the next step may begin.</summary>
    public float GetBreakTime(int jumpStep) => Of(row.JumpBreakTime, jumpStep);

    /// <summary>Stamina.</summary>
    public float GetEnergyConsume(int jumpStep) => Of(row.EnergyConsume, jumpStep);

    /// <summary>The rising speed below which the next step may begin: when the top is near.</summary>
    public float GetControllableV(int jumpStep)
    {
        var global = ZGlobalMgr<Global>.Instance;
        var speed = GetVerVelocity(jumpStep);
        return MathF.Sqrt(MathF.Max(speed * speed + 2 * global.Gravity * global.JumpUpControllableHeight, 0));
    }

    public bool TryGetFlConfig(int jumpStep, out FootLightConfig config)
    {
        config = default;
        if (StepCount == 0)
            return false;
        config = FlConfigArr[Math.Clamp(jumpStep, 0, StepCount - 1)];
        return true;
    }

    static float Of(NumberArray values, int step) => step < 0 || values.Length == 0 ? 0 : values[Math.Min(step, values.Length - 1)];
}
