/*
 * Works out the phases and glow of the parkour run, and how the stick steers a run on a wall. The
 * run has three phases that PhaseOf reads from the global table, each starting at the speed limit
 * of the one before, as SlowestOf tells. Nothing about the runner is stored here: callers pass in
 * the step, its start time and the speed.
 */
using Orvex.Util;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

partial class ZParkourDataMgr
{
    /// <summary>
    /// PhaseOf has one case for each, so a new phase needs a change there too.
    /// </summary>
    const int RunPhases = 3;

    public int ParkourRunMaxStep => RunPhases - 1;

    /// <summary>Whether the run reaches its next phase now.</summary>
    public bool UpgradeRunStep(int step, double stepStartTime) =>
        step >= 0 && step < ParkourRunMaxStep && ZTimeUtils.FrameTime > PhaseOf(step).MaxTime + stepStartTime;

    /// <summary>The speed after a frame in a phase.</summary>
    public float GetRunSpeed(int step, float curSpeed, float deltaTime) => (uint)step >= RunPhases ? 0
        : MathF.Min(MathF.Max(SlowestOf(step), curSpeed) + PhaseOf(step).Acceleration * deltaTime, PhaseOf(step).MaxSpeed);

    /// <summary>The phase that a speed belongs to.</summary>
    public int GetParkourRunStep(float runVelocity)
    {
        // Faster than the last limit still counts as the last phase. With a start of 5 and limits
        // of 6, 8 and 10, a speed of 12 gives 2.
        if (runVelocity >= PhaseOf(ParkourRunMaxStep).MaxSpeed && runVelocity > SlowestOf(0))
            return ParkourRunMaxStep;
        // A limit belongs to the phase that ends there: with those numbers 8 gives 1, and 8.1
        // gives 2.
        for (var step = ParkourRunMaxStep; step > 0; step--)
            if (runVelocity > SlowestOf(step) && runVelocity <= PhaseOf(step).MaxSpeed)
                return step;
        // Left are speeds up to the first limit, even those below the start.
        return 0;
    }

    /// <summary>The same without jumps, from 0 to the number of phases.</summary>
    public float GetParkourRunMixStep(float runVelocity)
    {
        if (runVelocity <= SlowestOf(0))
            return 0;
        if (runVelocity >= PhaseOf(ParkourRunMaxStep).MaxSpeed)
            return RunPhases;
        // The fraction is the way through the phase: with limits of 6, 8 and 10, a speed of 9
        // gives 2.5. On a border both phases give the same number, so the value doesn't jump.
        for (var step = ParkourRunMaxStep; step >= 0; step--)
            if (runVelocity >= SlowestOf(step) && runVelocity <= PhaseOf(step).MaxSpeed)
                return step + Mathf.InverseLerp(SlowestOf(step), PhaseOf(step).MaxSpeed, runVelocity);
        // The ranges join end to end, so a speed between the start and the last limit was found
        // above; one that is not a number ends here.
        return 0;
    }

    public bool TryGetRunFlConfig(int step, out FootLightConfig config)
    {
        // As an unsigned number a negative step is huge, so one comparison checks both ends.
        config = (uint)step < RunPhases ? PhaseOf(step).FlConfig : default;
        return (uint)step < RunPhases;
    }

    public bool TryGetMoveConfig(EMoveType moveType, out FootLightConfig config)
    {
        config = moveType switch
        {
            EMoveType.MoveDashEnd => new(GlobalParkour.ParkourRunDashShaderBrightness, GlobalParkour.ParkourRunDashShaderLength),
            EMoveType.MoveIdle => new(GlobalParkour.ParkourIdleShaderBrightness, GlobalParkour.ParkourIdleShaderLength, GlobalParkour.ParkourIdleShaderBreath),
            _ => default,
        };
        // False comes with a dark default, which a caller may use without asking.
        return moveType is EMoveType.MoveDashEnd or EMoveType.MoveIdle;
    }

    public FootLightConfig TryGetPedalWallConfig() => new(GlobalParkour.ParkourPedalWallBrightness, GlobalParkour.ParkourPedalWallLength);

    /// <summary>Where on a wall the stick points; up when it rests.</summary>
    public EPedalWallDirectionType GetDirectionType(Vector2 inputDir)
    {
        // The angle has no sign, from 0 to 180, so the side has to come from X.
        var angle = Vector2.Angle(inputDir, Vector2.Up);
        var isLeft = inputDir.X <= 0;
        // The areas add up from the top. If they were 30 and 40, a stick 50 degrees to the left
        // would give LeftUp and 80 degrees Left; pointing down is sideways too.
        return angle <= GlobalParkour.ParkourPedalWallJoystickArea1 ? EPedalWallDirectionType.Up
            : angle <= GlobalParkour.ParkourPedalWallJoystickArea1 + GlobalParkour.ParkourPedalWallJoystickArea2
                ? isLeft ? EPedalWallDirectionType.LeftUp : EPedalWallDirectionType.RightUp
                : isLeft ? EPedalWallDirectionType.Left : EPedalWallDirectionType.Right;
    }

    /// <summary>The hand that holds on after running in a direction.</summary>
    public EPedalWallHangState GetHangState(EPedalWallDirectionType lastDirType) => lastDirType switch
    {
        EPedalWallDirectionType.LeftUp or EPedalWallDirectionType.Left => EPedalWallHangState.HangLeft,
        _ => EPedalWallHangState.HangRight,
    };

    /// <summary>
    /// Phases after the first ignore their own StartSpeed, which is why PhaseOf gives them 0.
    /// </summary>
    static float SlowestOf(int step) => step == 0 ? PhaseOf(0).StartSpeed : PhaseOf(step - 1).MaxSpeed;

    /// <summary>
    /// The last case also takes any step out of range, so callers check first. Its time limit is 0
    /// because UpgradeRunStep never asks about the last phase.
    /// </summary>
    static ParkourRunConfig PhaseOf(int step) => step switch
    {
        0 => new(GlobalParkour.ParkourRunPhaseOneStartSpeed, GlobalParkour.ParkourRunPhaseOneAcceleration, GlobalParkour.ParkourRunPhaseOneSpeedLimit,
            GlobalParkour.ParkourRunPhaseOneTimeLimit, new(GlobalParkour.ParkourRunPhaseOneShaderBrightness, GlobalParkour.ParkourRunPhaseOneShaderLength)),
        1 => new(0, GlobalParkour.ParkourRunPhaseTwoAcceleration, GlobalParkour.ParkourRunPhaseTwoSpeedLimit,
            GlobalParkour.ParkourRunPhaseTwoTimeLimit, new(GlobalParkour.ParkourRunPhaseTwoShaderBrightness, GlobalParkour.ParkourRunPhaseTwoShaderLength)),
        _ => new(0, GlobalParkour.ParkourRunPhaseThreeAcceleration, GlobalParkour.ParkourRunPhaseThreeSpeedLimit,
            0, new(GlobalParkour.ParkourRunPhaseThreeShaderBrightness, GlobalParkour.ParkourRunPhaseThreeShaderLength)),
    };
}
