/*
 * Feeds the host's sequence component a duration from the monster's row and the clips to show,
 * then ends it on exit.
 */
using Halvor;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A monster is weak, or something of it has broken, for as long as its row says.</summary>
sealed class ZStateWeakness(EActorState state, Func<MonsterTableBase, float> durationOf, EAnimBase start, EAnimBase loop, EAnimBase end, float endAnimTime) : ZState(state)
{
    ZStateSeqBaseAnimComp? Shown => Host.GetComponent<ZStateSeqBaseAnimComp>();

    public static ZStateWeakness Weak() => new(EActorState.ActorStateWeakness, static row => row.WeeknessDuration, EAnimBase.EWeaknessStart, EAnimBase.EWeaknessLoop, EAnimBase.ENone, 0);

    /// <summary>
    /// The end clip starts when 2 seconds are left: with a duration of 10, at 8.
    /// </summary>
    public static ZStateWeakness Fractured() => new(EActorState.ActorStateFracture, static row => row.FractureDuration, EAnimBase.EFractureStart, EAnimBase.EFractureLoop, EAnimBase.EFractureEnd, 2);

    public override void OnEnter(EActorState lastState)
    {
        if (Shown is not { } shown)
            return;
        // Init clears the clips and the end time, so it must come before the setters; StartPlay
        // reads the duration, so it comes last.
        shown.Init(lastState);
        // Without a row the duration is 0, and StartPlay then shows nothing.
        shown.SetSeqAnimState(ZStateBreaking.RowOf(Host) is { } row ? durationOf(row) : 0, start, loop, end);
        shown.SetEndAnimTime(endAnimTime);
        shown.StartPlay();
    }

    public override void OnExit(EActorState toState) => Shown?.UnInit(toState);
}
