/*
 * Turns the mode that a context asks for into a pooled object that carries it out.
 * MoveTrack.Refresh calls in here when the mode has changed, hands the object its module through
 * Init, and later gives it back through the object's own Recycle.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>The classes that carry out what a <see cref="MoveContext"/> asks for.</summary>
static class MoveModes
{
    /// <summary>
    /// ENone gives null, which leaves the track with nothing to step. A value without an arm
    /// throws, so a new mode needs its arm here before anyone asks for it.
    /// </summary>
    public static MoveModeBase? Rent(EMoveMode mode) => mode switch
    {
        EMoveMode.ENone => null,
        EMoveMode.ESimpleMove => ZObjectPool<SimpleMove>.Shared.Rent(),
        EMoveMode.ESpeedMove => ZObjectPool<SpeedMove>.Shared.Rent(),
        EMoveMode.ECurveMove => ZObjectPool<CurveMove>.Shared.Rent(),
        EMoveMode.EParabolaMove => ZObjectPool<ParabolaMove>.Shared.Rent(),
        EMoveMode.EGlideMove => ZObjectPool<GlideMove>.Shared.Rent(),
        EMoveMode.EStiffFlowMove => ZObjectPool<StiffFlowMove>.Shared.Rent(),
        EMoveMode.EFollowMove => ZObjectPool<FollowMove>.Shared.Rent(),
        EMoveMode.ESurroundMove => ZObjectPool<SurroundMove>.Shared.Rent(),
        EMoveMode.EQueueMove => ZObjectPool<QueueMove>.Shared.Rent(),
        _ => throw new ArgumentOutOfRangeException(nameof(mode), mode, null),
    };

    public static RotateModeBase? Rent(ERotateMode mode) => mode switch
    {
        ERotateMode.ENone => null,
        ERotateMode.ESimpleRotate => ZObjectPool<SimpleRotate>.Shared.Rent(),
        ERotateMode.EAngleSpeedRotate => ZObjectPool<AngleSpeedRotate>.Shared.Rent(),
        ERotateMode.ECurveRotate => ZObjectPool<CurveRotate>.Shared.Rent(),
        _ => throw new ArgumentOutOfRangeException(nameof(mode), mode, null),
    };
}
