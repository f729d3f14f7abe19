using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Notices when the player runs to and fro between rocks too steep to stand on, and no way leads out.</summary>
sealed class Cleft(PlayerCtrlComp control)
{
    /// <summary>In seconds.</summary>
    const float MostTime = 10, LookFrom = 5;

    /// <summary>In metres.</summary>
    const float Size = 5, Stride = 0.25f, Run = 10;

    const int Directions = 8;

    /// <summary>Where he stood first, and last.</summary>
    Vector3 begin, stand;
    float time;
    int direction, closed;

    public void Forget() => (time, closed) = (0, 0);

    /// <summary>Runs up a wall lead back to where they began, so they change nothing.</summary>
    public void Feel(float deltaTime)
    {
        var (body, state) = (control.CharCtrl!, control.Host.StateMachine.CurrentState);
        if (state == EActorState.ActorStateSwim || control.Host.IsRiding)
            Forget();
        else if (PlayerInputController.Instance.InputDir != Vector2.Zero)
            time += deltaTime;
        if (state == EActorState.ActorStatePedalWall || !body.IsGrounded)
            return;
        stand = body.Position;
        if (body.IsSlipped && (stand - begin).Length < Size)
            return;
        begin = stand;
        Forget();
    }

    /// <summary>Tries one direction each time; only when all are closed it is a cleft.</summary>
    public bool IsHolding()
    {
        if (time < LookFrom || control.Host.StateMachine.CurrentState == EActorState.ActorStatePedalWall)
            return false;
        direction = (direction + 1) % Directions;
        if (LeadsOut(Quaternion.AngleAxis(360f / Directions * direction, Vector3.Up) * Vector3.Forward))
            Forget();
        else
            closed++;
        return time >= MostTime && closed >= Directions;
    }

    /// <summary>Whether one comes away or to firm ground who runs straight on. The body tries it, and is back at once.</summary>
    bool LeadsOut(in Vector3 way)
    {
        var body = control.CharCtrl!;
        var (place, wasInWalkMode, isOut) = (body.Position, body.IsInWalkMode, false);
        body.SetPosition(stand);
        body.CheckForUpdate();
        for (var run = 0f; run < Run && !isOut; run += Stride)
        {
            Step(way, true);
            if (!body.IsGrounded || body.IsSlipped)
                Step(Vector3.Down, false);
            isOut = body.IsGrounded && !body.IsSlipped || (body.Position - stand).Length > Size;
        }
        body.IsInWalkMode = wasInWalkMode;
        body.SetPosition(place);
        body.CheckForUpdate();
        return isOut;

        void Step(in Vector3 direction, bool isWalking)
        {
            body.IsInWalkMode = isWalking;
            body.Move(direction * Stride, true);
            body.CheckForUpdate();
        }
    }
}
