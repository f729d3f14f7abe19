using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>One of the two places in which an entity moves: what it was asked for, and what carries that out.</summary>
sealed class MoveTrack(MoveModuleComp module)
{
    readonly Queue<Vector3> speeds_ = new();
    EMoveMode moveMode_;
    ERotateMode rotateMode_;
    MoveModeBase? move_;
    RotateModeBase? rotate_;
    MoveContext? context_;

    /// <summary>Made for the first who asks, as most entities only stand. Null between two lives.</summary>
    public MoveContext? Context => context_ ?? (module.IsBegun ? context_ = MoveContext.Rent(EMoveMode.ENone, ERotateMode.ENone) : null);

    public bool IsAsked => context_ is { } context && (context.moveMode != EMoveMode.ENone || context.rotateMode != ERotateMode.ENone);

    /// <summary>Also once after the last request has ended, which has to be cleared away.</summary>
    public bool IsBusy => IsAsked || move_ != null || rotate_ != null;

    public bool IsMoveOver => moveMode_ != EMoveMode.ENone && Context!.moveMode == EMoveMode.ENone;

    /// <summary>Changes to the modes that are asked for now.</summary>
    public void Refresh()
    {
        if (Context!.moveMode != moveMode_)
        {
            moveMode_ = Context.moveMode;
            move_?.Recycle();
            move_ = null;
            speeds_.Clear();
            move_ = MoveModes.Rent(moveMode_);
            move_?.Init(module);
        }
        if (Context.rotateMode != rotateMode_)
        {
            rotateMode_ = Context.rotateMode;
            rotate_?.Recycle();
            rotate_ = null;
            rotate_ = MoveModes.Rent(rotateMode_);
            rotate_?.Init(module);
        }
    }

    /// <returns>whether there was anything to do</returns>
    public bool Step(float deltaTime)
    {
        rotate_?.OnRotate(deltaTime);
        move_?.OnMove(deltaTime);
        return rotate_ != null || move_ != null;
    }

    /// <inheritdoc cref="Step"/>
    public bool StepGO(float deltaTime)
    {
        rotate_?.OnRotateGO(deltaTime);
        move_?.OnMoveGO(deltaTime);
        return rotate_ != null || move_ != null;
    }

    /// <summary>The mean of the latest speeds since the last change of mode.</summary>
    public Vector3 Average(in Vector3 speed)
    {
        speeds_.Enqueue(speed);
        if (speeds_.Count > ZGlobalMgr<Global>.Instance.MotionSpeedFrame)
            speeds_.Dequeue();
        var sum = Vector3.Zero;
        foreach (var one in speeds_)
            sum += one;
        return speeds_.Count > 0 ? sum / speeds_.Count : speed;
    }

    public void End()
    {
        if (context_ == null)
            return;
        move_?.Recycle();
        rotate_?.Recycle();
        (move_, rotate_) = (null, null);
        (moveMode_, rotateMode_) = (EMoveMode.ENone, ERotateMode.ENone);
        speeds_.Clear();
        MoveContext.Return(ref context_);
    }
}
