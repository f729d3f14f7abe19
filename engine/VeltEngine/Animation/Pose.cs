using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>What clips made of one skeleton.</summary>
sealed class Pose(Skeleton skeleton)
{
    enum State : byte { Free, Moved, Released }

    Vector128<float>[] values = [];
    State[] states = [];
    RootMotion? motion;

    public Skeleton Skeleton => skeleton;

    /// <summary>The root bone stays at rest, and the object itself moves by as much as the clips would have moved that bone since the last pose.</summary>
    public bool HasRootMotion { get; set; }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Take(PoseMixer mixer)
    {
        if (states.Length < skeleton.Channels.Length)
        {
            Array.Resize(ref values, skeleton.Channels.Length);
            Array.Resize(ref states, skeleton.Channels.Length);
        }
        motion = mixer.TakeMotion();
        for (var channel = 0; channel < states.Length; channel++)
            if (mixer.Moves(channel))
                (states[channel], values[channel]) = (State.Moved, mixer.Settle(channel));
            else if (states[channel] == State.Moved)
                states[channel] = State.Released;
    }

    /// <summary>What no clip moves any more goes back to rest, once.</summary>
    public void Write()
    {
        if (motion is { } way)
            skeleton.Move(way);
        motion = null;
        for (var channel = 0; channel < states.Length; channel++)
            if (states[channel] == State.Moved)
                skeleton.Write(channel, values[channel]);
            else if (states[channel] == State.Released)
            {
                skeleton.Write(channel, skeleton.RestOf(channel));
                states[channel] = State.Free;
            }
    }
}
