using VeltEngine;
using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>
/// Moves the capsule of a character by one step: it stops shortly before what it hits and slides on along it. A walking one
/// also climbs steps and stays on the floor when that goes down.
/// </summary>
public sealed partial class CharacterMover : VeltBehaviour
{
    public enum Mode : byte
    {
        /// <summary>Freely in any direction.</summary>
        SimpleSlide = 0,

        /// <summary>On the floor; the vertical part of a motion does not count.</summary>
        Walk = 1,
    }

    const float MAX_FLOOR_ANGLE = 45, LowestFloorAngle = 25, HighestFloorAngle = 75;
    const int maxMoveLoopIterationsSimpleSlide = 5, maxMoveLoopIterationsWalk = 3;
    const float minMovementScalingOnOverlap = 0.05f;

    public Mode mode;

    /// <summary>In degrees; what is steeper is no floor.</summary>
    public float maxFloorAngle = MAX_FLOOR_ANGLE;

    public float maxStepHeight = 0.3f;

    /// <summary>For a sliding character; a walking one never does.</summary>
    public bool canClimbSteepSlope = true;

    /// <summary>The up direction and the floor angle are those that were set.</summary>
    public bool isCustomMode;

    CharacterCapsule capsule = null!;
    float floorAngleOutsideCustomMode = MAX_FLOOR_ANGLE;

    // As they are during one step.
    float minFloorUp;
    Vector3 upDirection, toCapsuleLowerCenter, toCapsuleUpperCenter;
    MovementResolver resolver;

    public static int MaxContactsCount => 7;
    public static MoveContact[] NewMoveContactArray => new MoveContact[MaxContactsCount];

    /// <summary>The steepest floor of normal walking, which is back after each custom mode.</summary>
    public float SlopeLimit
    {
        get => maxFloorAngle;
        set => maxFloorAngle = floorAngleOutsideCustomMode = value;
    }

    public void ResetCustomSetting()
    {
        upDirection = capsule.UpDirection;
        maxFloorAngle = floorAngleOutsideCustomMode;
    }

    public void SetUpDirection(in Vector3 up) => upDirection = isCustomMode ? up : capsule.UpDirection;

    public void SetMaxFloorAngle(float angle) => maxFloorAngle = isCustomMode ? angle : floorAngleOutsideCustomMode;

    /// <summary>Moves the capsule by one step. Contacts that find no room are dropped.</summary>
    public void Move(in Vector3 desiredMovement, bool hasGroundInfo, in GroundInfo groundInfo, int overlapCount, Collider?[] overlaps, MoveContact[] moveContacts, out int contactCount)
    {
        UpdateCachedValues();
        var position = capsule.Position;
        var contacts = new ContactList(moveContacts);
        if (mode == Mode.Walk)
        {
            var isOnFloor = hasGroundInfo && Math.Dot(groundInfo.tangentNormal, upDirection) > minFloorUp;
            MoveForWalkMode(ref position, desiredMovement, isOnFloor ? groundInfo.tangentNormal : null, overlapCount, overlaps, ref contacts);
        }
        else
            MoveForSimpleSlide(ref position, desiredMovement, overlapCount, overlaps, ref contacts);
        capsule.Position = position;
        contactCount = contacts.Count;
    }

    protected override void Awake()
    {
        capsule = GetComponent<CharacterCapsule>() ?? Scenode.AddComponent<CharacterCapsule>();
        upDirection = capsule.UpDirection;
    }

    void UpdateCachedValues()
    {
        if (!isCustomMode && mode == Mode.Walk)
            upDirection = capsule.UpDirection;
        maxFloorAngle = System.Math.Clamp(maxFloorAngle, LowestFloorAngle, HighestFloorAngle);
        minFloorUp = MathF.Cos(maxFloorAngle * Mathf.Deg2Rad);
        resolver = new(upDirection, minFloorUp);
        var rotation = capsule.Rotation;
        toCapsuleLowerCenter = rotation * capsule.LocalLowerHemisphereCenter;
        toCapsuleUpperCenter = rotation * capsule.LocalUpperHemisphereCenter;
    }

    void MoveForSimpleSlide(ref Vector3 position, Vector3 desiredMovement, int overlapCount, Collider?[] overlaps, ref ContactList contacts)
    {
        var movement = desiredMovement;
        AdjustMovementToOverlaps(ref movement, position, overlapCount, overlaps, canClimbSteepSlope);
        var options = new MoveLoopOptions { canClimbSteepSlope = canClimbSteepSlope, breakOnSweepOverlap = overlapCount == 0 };
        DoMoveLoop(ref position, movement, Math.Normalized(desiredMovement), null, ref contacts, options, maxMoveLoopIterationsSimpleSlide);
    }

    void MoveForWalkMode(ref Vector3 position, Vector3 desiredMovement, Vector3? initialFloorNormal, int overlapCount, Collider?[] overlaps, ref ContactList contacts)
    {
        var start = position;
        var horizontal = Horizontal(desiredMovement);
        var progressDirection = Math.Normalized(horizontal);

        // How far the steepest floor comes down on this way.
        var drop = MathF.Tan(maxFloorAngle * Mathf.Deg2Rad) * horizontal.Length;
        var movement = initialFloorNormal is { } floor
            ? resolver.GetMovementOneSurface(desiredMovement, floor, false, true)
            : horizontal - upDirection * drop;
        AdjustMovementToOverlaps(ref movement, position, overlapCount, overlaps, false);
        var isFree = overlapCount < 1;
        var options = new MoveLoopOptions { canClampToFloor = true, canClimbStep = isFree, breakOnSweepOverlap = isFree };
        if (DoMoveLoop(ref position, movement, progressDirection, initialFloorNormal, ref contacts, options, maxMoveLoopIterationsWalk) != LoopBreakInfo.None || !isFree)
            return;

        var made = position - start;
        var noFloorDrop = MathF.Max(drop + Math.Dot(made, upDirection), 0);
        DoStepDownLoop(ref position, maxStepHeight + noFloorDrop, noFloorDrop, GetStepDownBounds(position, movement, made, progressDirection), ref contacts);
    }

    /// <summary>Nobody goes deeper into what he is in; what pushes from opposite sides nearly stops him.</summary>
    void AdjustMovementToOverlaps(ref Vector3 movement, Vector3 position, int overlapCount, Collider?[]? overlaps, bool canClimbSteepSlope)
    {
        if (overlapCount < 1 || overlaps == null)
            return;
        var average = OverlapUtils.GetSeparationDirectionAverage(position, capsule.Rotation, capsule.CapsuleShape, overlapCount, overlaps);
        Math.MagnitudeAndDirection(average, out var agreement, out var wayOut);
        movement *= MathF.Max(agreement, minMovementScalingOnOverlap);
        if (!Math.IsCircaZero(agreement))
            movement = resolver.GetMovementOneSurface(movement, wayOut, canClimbSteepSlope, false);
    }

    Vector3 Horizontal(Vector3 v) => Math.ProjectOnPlane(v, upDirection);
}
