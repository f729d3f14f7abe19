/*
 * Runs a HeadIKJob in an AnimPlayer's graph and fades its weight. Active sets the job up and puts
 * its node in or takes it out; the timed methods only set a fading rate, which Update adds to
 * Weight until an end is reached. Closing takes the node out at weight 0, while opening leaves it
 * in at 1.
 */
using DAraz;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>Turns the head of a creature, and the necks below it, to a point that others move.</summary>
public sealed class HeadIK : VeltBehaviour
{
    public enum EAxis { Forward = 0, Back = 1, Up = 2, Down = 3, Left = 4, Right = 5 }

    const string LookAtName = "lookatik_point";

    public float ChangeTime = 0.5f;
    public Transform? Head;
    public int NeckCount;

    /// <summary>Where the head goes; without it the neck bends to what the head looks at.</summary>
    public Transform? HeadHandle;
    public Transform? LookAtHandle;
    public EAxis AimAxis = EAxis.Down;
    public float MinAngle = -80, MaxAngle = 80, SqrDistError = 0.01f, MaxIterationCount = 5;

    /// <summary>Whose graph turns the head; without it that of the body above.</summary>
    public AnimPlayer? AnimPlayer;

    HeadIKJob job_;
    AnimPlayer? player_;
    JobNode? playable_;
    bool isActive_;
    Transform? finalNeck_;
    /// <summary>
    /// Weight change per second: positive while opening, negative while closing, and zero when
    /// there is nothing for Update to do.
    /// </summary>
    float weight_, fading;

    /// <summary>The lowest neck, round which the look turns.</summary>
    public Transform? RootNeck
    {
        get
        {
            // A transform once found is kept, so later changes to Head or NeckCount do not alter
            // the result.
            if (finalNeck_ is not null || !Head)
                return finalNeck_;
            var at = Head;
            for (var i = 0; i <= NeckCount && at is not null; i++)
                at = at.Parent;
            if (at is null)
                ZDebug.LogError("请美术检查headik组件上脖子数量配置 未能找到最后一根脖子节点");
            return finalNeck_ = at;
        }
    }

    public bool IsClosing => fading < 0;

    public float Weight
    {
        get => weight_;
        set
        {
            // The job is a struct, so a changed weight has to be handed to the node again; before
            // there is a node, it waits in job_.
            job_.Weight = weight_ = Mathf.Clamp01(value);
            playable_?.SetData(job_);
        }
    }

    public bool Active
    {
        get => isActive_;
        set
        {
            if (value == isActive_)
                return;
            if (!value)
            {
                playable_!.Remove();
                isActive_ = false;
                return;
            }
            // On failure Active stays false, so a caller can read it back to learn whether the job
            // was put in.
            if ((AnimPlayer ? AnimPlayer : GetComponentInParent<AnimPlayer>()) is not { } player || !Head || !LookAtHandle)
            {
                ZDebug.LogError("{0} has no player or head to turn", Name);
                return;
            }
            // Angles, neck count and handles are read only here; changing those fields while
            // active has no effect until the next activation.
            job_.Setup(player.Animator, NeckCount, Head!, HeadHandle ? HeadHandle! : LookAtHandle!, LookAtHandle!, AxisOf(AimAxis), MinAngle, MaxAngle, weight_, SqrDistError, MaxIterationCount);
            isActive_ = true;
            // A removed node is kept and put back for the same player; a different player needs a
            // node in its own graph.
            if (player != player_ || playable_ == null)
            {
                (player_, playable_) = (player, player.InsertOutputJob(job_));
                return;
            }
            playable_.SetData(job_);
            playable_.Insert();
        }
    }

    /// <summary>From the present weight, in so much of the time as that leaves.</summary>
    public void ActiveInTimeKeepWeight(float time)
    {
        Active = true;
        // The rate is that of a full fade: with a time of 0.5 it is 2 per second, so starting from
        // 0.4 takes 0.3 s. The lower bound keeps a time of zero from dividing by zero.
        fading = 1 / Math.Max(time, 1e-4f);
    }

    /// <inheritdoc cref="ActiveInTimeKeepWeight"/>
    public void CloseInTimeKeepWeight(float time) => fading = -1 / Math.Max(time, 1e-4f);

    public void ActiveInTime(float time)
    {
        Weight = 0;
        ActiveInTimeKeepWeight(time);
    }

    public void CloseInTime(float time)
    {
        Weight = 1;
        CloseInTimeKeepWeight(time);
    }

    protected override void Awake()
    {
        // An assigned handle comes first, then a child of that name, then a new child, so that
        // Active has a point to look at.
        if (LookAtHandle)
            return;
        LookAtHandle = Transform.Find(LookAtName);
        if (LookAtHandle)
            return;
        LookAtHandle = new Scenode(LookAtName).Transform;
        LookAtHandle.SetParent(Transform, false);
    }

    protected override void Update()
    {
        if (fading == 0)
            return;
        Weight += fading * Time.DeltaTime;
        if (fading > 0 ? weight_ < 1 : weight_ > 0)
            return;
        if (fading < 0)
            Active = false;
        fading = 0;
    }

    protected override void OnDestroy() => job_.Dispose();

    static Vector3 AxisOf(EAxis axis) => axis switch
    {
        EAxis.Back => Vector3.Back, EAxis.Up => Vector3.Up, EAxis.Down => Vector3.Down, EAxis.Left => Vector3.Left, EAxis.Right => Vector3.Right, _ => Vector3.Forward,
    };
}
