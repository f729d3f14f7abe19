/*
 * Gets a walking capsule up steps and down to the floor. TryClimbStep lifts a trial position,
 * moves it forward with DoMoveLoop and lowers it with DoStepDownLoop; position and contacts are
 * taken over only when all three succeed. A walk that climbed nothing and was free of overlaps
 * calls DoStepDownLoop directly to follow a floor that goes down. Both pass a rectangle from
 * GetStepDownBounds, which limits how far a slide may carry the capsule sideways.
 */
namespace Orvex.Physx.Character;

public partial class CharacterMover
{
    const int maxMoveLoopIterationsStepClimb = 2, maxStepDownLoopIterations = 2;
    const float maxStepDownForwardDistanceOverMovement = 0.5f, maxStepDownLateralDistanceOverMovement = 1.5f;

    /// <summary>
    /// The last condition measures the contact from the lower end of the capsule: with a
    /// maxStepHeight of 0.3 one at 0.2 can be tried, one at 0.5 can't.
    /// </summary>
    bool CanTryClimbStep(Vector3 position, Vector3 remaining, in ContactInfo contact) =>
        !Math.IsCircaZero(remaining)
        && Math.Dot(contact.normal, Horizontal(remaining)) < 0
        && contact.surface is MovementSurface.SteepSlope or MovementSurface.Wall
        && Math.Dot(contact.position - position, upDirection) - capsule.verticalOffset < maxStepHeight;

    /// <summary>Up, forward and down again. Without a floor at the end nothing has happened.</summary>
    bool TryClimbStep(ref Vector3 position, Vector3 remaining, Vector3 progressDirection, Vector3 stepNormal, ref ContactList contacts)
    {
        SweepTest(position, upDirection, maxStepHeight + capsule.contactOffset, out var up);
        if (up.startedWithOverlap || Math.IsCircaZero(up.safeDistance))
            return false;
        var lifted = position + upDirection * up.safeDistance;
        var found = contacts;
        // The options leave canClimbStep off, so that a climb can't start another one within
        // itself.
        if (DoMoveLoop(ref lifted, Horizontal(remaining), progressDirection, null, ref found, new() { breakOnSweepOverlap = true }, maxMoveLoopIterationsStepClimb) == LoopBreakInfo.SweepOverlap)
            return false;
        var climbed = lifted - position;
        if (Math.IsCircaZero(Horizontal(climbed)))
            return false;
        // As far down as it now is above the start, plus the gap. If sliding took it below the
        // start, only the gap is left.
        var reach = MathF.Max(Math.Dot(climbed, upDirection), 0) + capsule.contactOffset;
        if (!DoStepDownLoop(ref lifted, reach, 0, GetStepDownBounds(lifted, remaining, climbed, progressDirection), ref found)
            || Math.Dot(Horizontal(lifted - position), stepNormal) > 0)
            return false;
        (position, contacts) = (lifted, found);
        return true;
    }

    /// <summary>Where a floor is looked for: from the begin of this step's way to a little ahead.</summary>
    BoundingRectangle GetStepDownBounds(Vector3 position, Vector3 movement, Vector3 made, Vector3 progressDirection)
    {
        // For a movement of 0.4 with 0.1 made, ahead is 0.2 and behind 0.1: the centre lies 0.05
        // ahead and the half length is 0.15.
        var length = Horizontal(movement).Length;
        float ahead = maxStepDownForwardDistanceOverMovement * length, behind = MathF.Max(Math.Dot(made, progressDirection), 0);
        return new()
        {
            center = position + progressDirection * ((ahead - behind) / 2),
            forwardDirection = progressDirection,
            rightDirection = Math.Cross(upDirection, progressDirection),
            forwardExtent = (ahead + behind) / 2,
            rightExtent = maxStepDownLateralDistanceOverMovement * length,
        };
    }

    /// <summary>Down to the floor, over edges too. Without one the capsule ends no deeper than <paramref name="maxDistanceNoFloor"/>.</summary>
    bool DoStepDownLoop(ref Vector3 position, float maxDistance, float maxDistanceNoFloor, in BoundingRectangle bounds, ref ContactList contacts)
    {
        var start = position;
        var target = -upDirection * maxDistance;
        // A level walk of 0.1 with a floor angle of 45 degrees gives 0.1 here and, with a step
        // height of 0.3, a maxDistance of 0.4: a floor is looked for down to 0.4, but without one
        // the capsule sinks only 0.1. A climb gives 0.
        var noFloor = new Plane(upDirection, start - upDirection * maxDistanceNoFloor);
        (Vector3 Position, ContactList Contacts)? atNoFloor = null;
        Vector3 movement = target, remaining = target;
        ContactInfo? contact = null;
        var leftBounds = false;
        for (var i = 0; i < maxStepDownLoopIterations; i++)
        {
            if (Math.IsCircaZero(movement) || Math.Dot(movement, upDirection) > 0 || Math.Dot(remaining, upDirection) > 0)
                break;
            // The first sweep goes straight down and needs no bounds; only the slide after it can
            // leave them.
            if (i > 0 && (leftBounds || bounds.forwardDirection.SquaredLength < 1e-10f || !bounds.IsPointInside(position)))
                break;
            var before = position;
            var way = SweepCapsuleAndUpdateContact(position, movement, ref contact, out var startedWithOverlap);
            if (startedWithOverlap)
                break;
            position += way;
            if (i > 0 && bounds.CheckLineIntersectionFromInsideToOutside(before, position, out var border))
            {
                position = border;
                contact = null;
                leftBounds = true;
            }
            // The contacts are copied before that of this round is added, so that going back to
            // the crossing also drops what was touched beyond it.
            if (atNoFloor == null && noFloor.CheckLineIntersection(before, position, out var crossing))
                atNoFloor = (crossing, contacts);
            movement = remaining = target - (position - start);
            if (contact is not { } met)
                continue;
            contacts.Add(met);
            // After a slide the contact must lie within the radius of the upright line through the
            // capsule, or a floor beside it would count as one below it.
            if ((i == 0 || MathUtils.IsPointWithinDistanceFromLine(met.position, position, upDirection, capsule.radius)) && CheckFloorOnContact(met))
                return true;
            movement = GetMovementOnContact(remaining, met, false, false);
            if (MathUtils.TryResizeToTargetVerticalComponent(movement, remaining, upDirection, out var resized))
                movement = resized;
        }
        if (atNoFloor is { } end)
            (position, contacts) = end;
        return false;
    }

    /// <summary>
    /// A contact that is no floor itself still counts if it doesn't face down and
    /// CheckFloorAbovePoint finds a floor there, as on the edge of a step.
    /// </summary>
    bool CheckFloorOnContact(in ContactInfo contact) =>
        contact.surface == MovementSurface.Floor
        || Math.Dot(contact.normal, upDirection) >= 0
        && StepDetectionUtils.CheckFloorAbovePoint(contact.position, capsule.radius, minFloorUp, upDirection, capsule.CollisionMask, out _);
}
