/*
 * Steers the HeadIK of a creature towards its target. In each Update FindWay says where the target
 * is; the look is opened or closed accordingly, and LookAtHandle swings round the neck at a
 * limited speed. OnLoaded finds the HeadIK, and everything reaches it through Head, so a body
 * without one gets defaults and ignored calls.
 */
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets the head of a creature follow whom it is after.</summary>
public sealed class AnimGenericIKComp : AnimGenericIKCompBase, IUpdate
{
    HeadIK? headIK_;

    public bool HeadIKActive { get => Head?.Active ?? false; set { if (Head is { } head) head.Active = value; } }
    public float HeadIKWeight { get => Head?.Weight ?? 0; set { if (Head is { } head) head.Weight = value; } }
    public Transform? HeadHandle => Head?.HeadHandle;
    public Transform? LookAtHandle => Head?.LookAtHandle;

    /// <summary>In degrees; never beyond each other.</summary>
    public float MinAngle { get => Head?.MinAngle ?? 0; set { if (Head is { } head) head.MinAngle = Math.Min(value, head.MaxAngle); } }
    /// <inheritdoc cref="MinAngle"/>
    public float MaxAngle { get => Head?.MaxAngle ?? 0; set { if (Head is { } head) head.MaxAngle = Math.Max(value, head.MinAngle); } }

    /// <summary>
    /// Also null when the object no longer passes its own test though the field still refers to it.
    /// </summary>
    HeadIK? Head => headIK_ is { } head && head ? head : null;

    public void ActiveHeadIKInTime(float time) => Head?.ActiveInTime(time);
    public void CloseHeadIKInTime(float time) => Head?.CloseInTime(time);
    public void ActiveHeadIKInTimeKeepWeight(float time) => Head?.ActiveInTimeKeepWeight(time);
    public void CloseHeadIKInTimeKeepWeight(float time) => Head?.CloseInTimeKeepWeight(time);

    public void Update(float deltaTime)
    {
        // Has to come before FindWay, which relies on Config being there.
        if (Config is not { UseHeadIK: true } || Head is not { } head || head.RootNeck is not { } neck || head.LookAtHandle is not { } handle || Model.ModelGoComp is not { } body)
            return;
        var ahead = body.Rotation * Vector3.Forward;
        var seen = FindWay(neck.Position, ahead);
        // With nobody to see the goal is straight ahead, so a closing head swings back while its
        // weight fades.
        var (wanted, isSeen) = (seen ?? ahead, seen != null);
        // The look also ends when there is nobody any more.
        if (isSeen && (!head.Active || head.IsClosing))
        {
            // From where the head looks, not from where the last look ended.
            if (!head.Active)
                handle.Position = neck.Position + ahead;
            // The whole neck goes along, whatever else the head is drawn to.
            (var own, head.HeadHandle) = (head.HeadHandle, handle);
            head.ActiveInTimeKeepWeight(head.ChangeTime);
            head.HeadHandle = own;
        }
        else if (!isSeen && head.Active && !head.IsClosing)
            head.CloseInTimeKeepWeight(head.ChangeTime);
        // A head at rest leaves its handle alone; the next look puts it ahead first.
        if (!head.Active)
            return;
        var now = handle.Position - neck.Position;
        // With LookAtSpeed 90 and a deltaTime of 0.02 the way turns by 1.8 degrees at most. A
        // handle right at the neck has no direction to turn from, so it starts ahead.
        var turned = now == Vector3.Zero ? ahead : Quaternion.RotateTowards(Quaternion.Identity, Quaternion.FromToRotation(now, wanted), Config.LookAtSpeed * deltaTime) * now;
        handle.Position = neck.Position + turned.Normalized * ReachOf(body);
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        // Passing true also finds a HeadIK on an inactive object.
        headIK_ = (Model.ModelGoComp as ModelGoComp)?.UGo?.GetComponentInChildren<HeadIK>(true);
    }

    protected override void OnUnload()
    {
        // Must come before headIK_ is cleared, as Head would then be null and the look would stay
        // on.
        if (Head is { } head)
            head.Active = false;
        headIK_ = null;
        base.OnUnload();
    }
}
