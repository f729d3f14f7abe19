using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Notices when the player is between steep rocks and gets nowhere, to whichever side he runs.</summary>
sealed class Cleft(PlayerCtrlComp control)
{
    /// <summary>In metres: who gets farther to the side is out. Up a wall it takes twice as much, since he slides down again.</summary>
    const float Size = 8;

    /// <summary>In metres per second: who is slower runs against something, and who is so fast on firm ground has room.</summary>
    const float Stuck = 1, Free = 4.5f;

    /// <summary>Seconds for each side.</summary>
    const float MostInVain = 2;

    /// <summary>How long he has run to each side of the world without getting on, since he came here.</summary>
    readonly float[] inVain = new float[4];

    Vector3 begin;

    /// <summary>Some of the ground here is too steep to stand on.</summary>
    bool isSteep;

    /// <summary>At the last look; the side is -1 if he ran to none.</summary>
    (Vector3 Place, int Side, bool IsFirm) last;

    /// <summary>Nobody is taken out of a jump or off a wall. Who does nothing else comes down in between.</summary>
    public bool HoldsHim => isSteep && IsStanding && IsRunning && Array.TrueForAll(inVain, time => time >= MostInVain);

    EActorState State => control.Host.StateMachine.CurrentState;

    ZCharController Body => control.CharCtrl!;

    bool IsStanding => Body.IsGrounded && State != EActorState.ActorStatePedalWall;

    /// <summary>Who fights wants to stay where he is.</summary>
    bool IsRunning => CharCtrlCompBase.IsMoveState(State);

    public void Update() => isSteep |= IsStanding && Body.IsSlipped;

    /// <param name="time">since the last look</param>
    public void Look(float time, bool isOnHisOwn)
    {
        var (place, way, isFirm) = (Body.Position, control.GetInputDir(), IsStanding && !Body.IsSlipped);
        var (side, moved, away) = (isOnHisOwn && IsRunning && way != Vector3.Zero ? SideOf(way) : -1, place - last.Place, place - begin);
        // Who has just turned round may have got on before, and who runs up a wall comes down again.
        if (side >= 0 && side == last.Side && (State == EActorState.ActorStatePedalWall || Vector3.Dot(moved, way) < Stuck * time))
            inVain[side] += time;
        if (away.Y > 0)
            away.Y /= 2;
        if (away.Length > Size || isFirm && last.IsFirm && moved.Length > Free * time || State == EActorState.ActorStateSwim || control.Host.IsRiding)
            Leave();
        last = (place, side, isFirm);
    }

    public void Leave()
    {
        (begin, isSteep) = (Body.Position, false);
        Array.Clear(inVain);
    }

    /// <summary>One of four. Their borders lie where no key leads before somebody turns the camera.</summary>
    static int SideOf(in Vector3 way) => (int)MathF.Floor(MathF.Atan2(way.X, way.Z) / (MathF.PI / 2) + 0.25f) & 3;
}
