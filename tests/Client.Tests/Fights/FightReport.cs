using Orvex.ZGame;
using Zproto;

namespace Client.Tests;

/// <summary>How a fight went for the one before the screen. Shares are of its time.</summary>
sealed record FightReport
{
    float time, unseen, unseenBlows, blows, held;

    public float Seconds { get; init; }

    public bool HasWon { get; init; }

    public int Health { get; init; }

    /// <summary>The enemy was outside the picture.</summary>
    public float Unseen => unseen / time;

    /// <summary>The same while it struck.</summary>
    public float UnseenBlows => blows > 0 ? unseenBlows / blows : 0;

    /// <summary>The player could do nothing.</summary>
    public float Held => held / time;

    /// <summary>Its middle is in the picture.</summary>
    public static bool Sees(ZEntity enemy) =>
        CameraManager.Instance.CheckPointInCameraView(enemy.GetLocalAttrVirtualPos() + Vector3.Up * (enemy.Model!.GetAttrGoHeight() / 2));

    public void Note(ZEntity enemy, float frame)
    {
        var isSeen = Sees(enemy);
        time += frame;
        unseen += isSeen ? 0 : frame;
        held += Walker.State == EActorState.ActorStateStiff ? frame : 0;
        if (enemy.StateMachine.CurrentState != EActorState.ActorStateSkill)
            return;
        blows += frame;
        unseenBlows += isSeen ? 0 : frame;
    }

    public override string ToString() =>
        $"{(HasWon ? "won" : "fell")} after {Seconds:0} s with {Health}; unseen {Unseen:P0}, its blows {UnseenBlows:P0}; held {Held:P0}";
}
