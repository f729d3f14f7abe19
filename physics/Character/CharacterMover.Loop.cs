/*
 * Moves a trial position by sweeping and sliding: DoMoveLoop goes as far as a sweep allows,
 * records the contact and turns what remains along it, until nothing remains, nothing is hit or
 * the rounds run out. At a low obstacle it hands over to TryClimbStep, which runs the same loop
 * for its way forward. Sweeps and turns use the up direction, the resolver and the cap offsets
 * that UpdateCachedValues sets at the begin of Move, so that has to run first.
 */
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.Physx.Character;

public partial class CharacterMover
{
    const float maxNearContactDistanceOverHeight = 0.03f;
    const int maxStepClimbAttempts = 1;

    struct MoveLoopOptions
    {
        public bool canClimbSteepSlope, canClampToFloor, canClimbStep, breakOnSweepOverlap;
    }

    /// <summary>Why a loop ended early.</summary>
    enum LoopBreakInfo : byte
    {
        None = 0,
        ClimbedStep = 1,
        SweepOverlap = 2,
    }

    /// <summary>What the capsule works against, and what it touched just before, if that is near: the two make a corner.</summary>
    struct ContactInfo
    {
        public Vector3 position, normal;
        public MovementSurface surface;
        public Collider? collider;
        /// <summary>
        /// The two fields below count only when this is set: they are filled from the contact
        /// before even if that was too far away.
        /// </summary>
        public bool hasNear;
        public Vector3 nearNormal;
        public MovementSurface nearSurface;
    }

    /// <summary>The contacts of one step. A copy can go on alone and be dropped.</summary>
    struct ContactList(MoveContact[]? contacts)
    {
        /// <summary>
        /// A copy has its own count but shares the array. What a dropped copy wrote lies past the
        /// count of the one that is kept, whose next contacts overwrite it.
        /// </summary>
        public int Count;

        public void Add(in ContactInfo contact)
        {
            if (contacts != null && Count < contacts.Length)
                contacts[Count++] = new(contact.position, contact.normal, contact.collider);
        }
    }

    LoopBreakInfo DoMoveLoop(ref Vector3 position, Vector3 desiredMovement, Vector3 progressDirection, Vector3? floorNormal, ref ContactList contacts, MoveLoopOptions options, int maxIterations)
    {
        // A movement against the progress direction leaves the position as it is. A zero
        // direction, as in a walk without a horizontal part, gives 0 and passes.
        if (Math.Dot(desiredMovement, progressDirection) < 0)
            return LoopBreakInfo.None;
        var remaining = desiredMovement;
        ContactInfo? contact = null;
        var failedClimbs = 0;
        for (var i = 0; i < maxIterations && !Math.IsCircaZero(remaining); i++)
        {
            var way = SweepCapsuleAndUpdateContact(position, remaining, ref contact, out var startedWithOverlap);
            // This comes before the position changes: the way of this sweep is dropped, but those
            // of earlier rounds stay in the position.
            if (startedWithOverlap && options.breakOnSweepOverlap)
                return LoopBreakInfo.SweepOverlap;
            position += way;
            if (contact is not { } met)
                break;
            contacts.Add(met);
            // The newest floor is remembered for later rounds, so that a wall met after it is
            // followed along this floor and not along the one at the start.
            if (met.surface == MovementSurface.Floor)
                floorNormal = met.normal;
            remaining -= way;
            if (options.canClimbStep && failedClimbs < maxStepClimbAttempts && CanTryClimbStep(position, remaining, met))
            {
                // A failed try leaves position and contacts as they were, so the loop can simply
                // slide on along the obstacle.
                if (TryClimbStep(ref position, remaining, progressDirection, met.normal, ref contacts))
                    return LoopBreakInfo.ClimbedStep;
                failedClimbs++;
            }
            remaining = GetMovementOnContact(remaining, met, progressDirection, floorNormal, options.canClimbSteepSlope, options.canClampToFloor);
        }
        return LoopBreakInfo.None;
    }

    Vector3 SweepCapsuleAndUpdateContact(Vector3 position, Vector3 movement, ref ContactInfo? contact, out bool startedWithOverlap)
    {
        Math.MagnitudeAndDirection(movement, out var distance, out var direction);
        SweepTest(position, direction, distance, out var result);
        startedWithOverlap = result.startedWithOverlap;
        // Saved before it is overwritten, since the new contact takes over its normal and surface.
        // With a height of 2 the two make a corner when this sweep went less than 0.03 * 2 = 0.06.
        var before = contact;
        contact = null;
        if (result.hasHit)
            contact = new()
            {
                position = result.hit.Point,
                normal = result.hit.Normal,
                surface = MovementSurfaceUtils.GetMovementSurface(result.hit.Normal, upDirection, minFloorUp),
                collider = PhysxExt.GetCollider(result.hit),
                hasNear = before != null && result.safeDistance < maxNearContactDistanceOverHeight * capsule.height,
                nearNormal = before?.normal ?? default,
                nearSurface = before?.surface ?? default,
            };
        return direction * result.safeDistance;
    }

    /// <summary>
    /// Starts from the trial position, not from that of the capsule, which Move sets only at its
    /// end.
    /// </summary>
    void SweepTest(Vector3 position, Vector3 direction, float distance, out SweepResult result) => SweepTestsWithPadding.SweepTestCapsule(
        position + toCapsuleLowerCenter, position + toCapsuleUpperCenter, capsule.radius, direction, distance, capsule.contactOffset, capsule.CollisionMask, out result);

    Vector3 GetMovementOnContact(Vector3 movement, in ContactInfo contact, Vector3 progressDirection, Vector3? floorNormal, bool canClimbSteepSlope, bool canClampToFloor)
    {
        // Along an obstacle, but still on the floor.
        var turned = canClampToFloor && floorNormal is { } floor && !HasFloorSurface(contact)
            ? resolver.GetMovementTwoSurfaces(movement, contact.normal, floor, canClimbSteepSlope, true)
            : GetMovementOnContact(movement, contact, canClimbSteepSlope, canClampToFloor);
        if (Math.IsCircaZero(turned))
            return default;

        // Never back: the way so far counts as a second wall.
        return Math.Dot(progressDirection, turned) < 0
            ? resolver.GetMovementTwoSurfaces(movement, contact.normal, progressDirection, canClimbSteepSlope, canClampToFloor)
            : turned;
    }

    Vector3 GetMovementOnContact(Vector3 movement, in ContactInfo contact, bool canClimbSteepSlope, bool canClampToFloor) => contact.hasNear
        ? resolver.GetMovementTwoSurfaces(movement, contact.normal, contact.nearNormal, canClimbSteepSlope, canClampToFloor)
        : resolver.GetMovementOneSurface(movement, contact.normal, canClimbSteepSlope, canClampToFloor);

    static bool HasFloorSurface(in ContactInfo contact) =>
        contact.surface == MovementSurface.Floor || contact.hasNear && contact.nearSurface == MovementSurface.Floor;
}
