using Orvex.Physx.Character;
using VeltEngine;
using ZPhysx.Easy;

namespace Orvex.ZAnim;

/// <summary>
/// The body of a character that somebody controls: a capsule that walks through the world. In each frame it is asked for an
/// update first, then moved; afterwards it tells what it met.
/// </summary>
public sealed partial class ZCharController : VeltBehaviour
{
    const int MostOverlaps = 5;

    readonly Collider?[] overlaps_ = new Collider?[MostOverlaps];
    readonly MoveContact[] moveContacts_ = CharacterMover.NewMoveContactArray;

    CharacterCapsule charCapsule_ = null!;
    CharacterMover charMover_ = null!;
    GroundDetector groundDetector_ = null!;
    int overlapCount_, contactCount_, steadyUpdates_;
    GroundInfo groundInfo_;

    public bool IsGrounded { get; private set; }

    /// <summary>The ground is too steep to stand on.</summary>
    public bool IsSlipped { get; private set; }

    /// <summary>It hung in the air and wanted to move, but could not.</summary>
    public bool IsStuckInPlace { get; private set; }

    /// <summary>Down along the ground, shorter on flat ground.</summary>
    public Vector3 SlipDir { get; private set; }

    /// <summary>From the ground to the feet of somebody who stands there.</summary>
    public Vector3 ContactOffset => Vector3.Up * charCapsule_.contactOffset;

    /// <summary>In degrees: the steepest ground to stand on.</summary>
    public float SlopeLimit { get => charMover_.SlopeLimit; set => charMover_.SlopeLimit = value; }

    public float StepOffset { get => charMover_.maxStepHeight; set => charMover_.maxStepHeight = value; }
    public float SkinWidth { get => charCapsule_.contactOffset; set => charCapsule_.contactOffset = value; }
    public float Radius { get => charCapsule_.Radius; set => charCapsule_.Radius = value; }
    public float Height { get => charCapsule_.Height; set => charCapsule_.Height = value; }
    public Vector3 Position { get => charCapsule_.Position; set => charCapsule_.Position = value; }
    public Quaternion Rotation { get => charCapsule_.Rotation; set => charCapsule_.Rotation = value; }

    /// <summary>It keeps to the ground; else it goes wherever it is moved.</summary>
    public bool IsInWalkMode
    {
        get => charMover_.mode == CharacterMover.Mode.Walk;
        set => charMover_.mode = value ? CharacterMover.Mode.Walk : CharacterMover.Mode.SimpleSlide;
    }

    public bool CanClimbSteepSlope { get => charMover_.canClimbSteepSlope; set => charMover_.canClimbSteepSlope = value; }

    /// <summary>What is up, and what is floor, is set from outside: on walls.</summary>
    public bool IsCustomMode
    {
        get => charMover_.isCustomMode;
        set
        {
            charMover_.isCustomMode = value;
            if (!value)
                charMover_.ResetCustomSetting();
        }
    }

    public int ContactLength => contactCount_;

    /// <summary>The first ones, as many as there are, belong to the last move.</summary>
    public MoveContact[] ContactList => moveContacts_;

    public void SetPositionAndRotation(Vector3 pos, Quaternion rot)
    {
        charCapsule_.Position = pos;
        charCapsule_.Rotation = rot;
    }

    public void SetPosition(Vector3 pos) => charCapsule_.Position = pos;
    public void SetUpDirection(Vector3 up) => charMover_.SetUpDirection(up);
    public void SetMaxFloorAngle(float angle) => charMover_.SetMaxFloorAngle(angle);

    /// <summary>So many updates long nothing pushes it.</summary>
    public void StandFast(int updates) => steadyUpdates_ = updates;

    /// <summary>Leaves what it is in and finds out what it stands on.</summary>
    public void CheckForUpdate()
    {
        overlapCount_ = steadyUpdates_ == 0 && charCapsule_.TryResolveOverlap() ? 0 : charCapsule_.CollectOverlaps(overlaps_);
        steadyUpdates_ = System.Math.Max(steadyUpdates_ - 1, 0);
        CheckOnGround();
    }

    /// <summary>After a step: who came down on the ground stands at once, since keys are asked before the next update.</summary>
    public void CheckForLanding()
    {
        if (IsInWalkMode && !IsGrounded)
            CheckOnGround();
    }

    protected override void Awake()
    {
        charCapsule_ = GetComponent<CharacterCapsule>() ?? Scenode.AddComponent<CharacterCapsule>();
        charMover_ = GetComponent<CharacterMover>() ?? Scenode.AddComponent<CharacterMover>();
        groundDetector_ = GetComponent<GroundDetector>() ?? Scenode.AddComponent<GroundDetector>();
    }

    void CheckOnGround()
    {
        // The world ends at height 0.
        if (Position.Y <= 0)
        {
            (IsGrounded, IsSlipped, SlipDir) = (true, false, Rotation * Vector3.Forward);
            return;
        }
        IsGrounded = groundDetector_.DetectGround(out groundInfo_);
        IsSlipped = Vector3.Angle(groundInfo_.normal, Vector3.Up) > SlopeLimit;
        SlipDir = Vector3.Cross(Vector3.Cross(Vector3.Up, groundInfo_.normal), groundInfo_.normal);
    }
}
