/*
 * Places the limbs and hips of an animated body in the IK pass of layer 0. OnAnimatorIK follows at
 * most one course, picked by IKType: walking with hands held, sitting, riding, cutscene targets or
 * a fishing rod. Limb goals go through Lead, which takes points of the world, except in riding,
 * which sets positions without rotations. Stand and Sit also yield how far the hips should go, and
 * that eases into CurrentBodyOffset. Walking, sitting and riding do nothing until WatchIKWeights
 * has been called, because they read from ikWeights_ how firmly a limb holds.
 */
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Playback;
using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>
/// Puts feet on the ground that is really there, sinks the hips so that they reach it, and leads hands. How firmly a foot stands in
/// each moment is part of the clips.
/// </summary>
public sealed class ZAnimIK : VeltBehaviour, IAnimatorIK
{
    /// <summary>
    /// The ray for a foot starts 0.25 above its animated place and ends 0.25 plus the ankle height
    /// below it, so a foot is led down by 0.25 at most.
    /// </summary>
    const float raycastOriginY_ = 0.25f, raycastEndY_ = -0.25f, SteepestFoot = 36, OffsetShare = 0.382f;
    const float SeatReach = 0.5f, HipJBottomHeight = 0.0946f, HandInHandSide = 0.05f;

    /// <summary>
    /// The order is that of LimbGoal, whose number picks the weight in ikWeights_; in another order
    /// a hand would get the weight of a foot.
    /// </summary>
    static readonly string[] ikWeightStrs_ = ["LeftFootIK", "RightFootIK", "LeftHandIK", "RightHandIK"];

    readonly Transform?[] targets = new Transform?[4];
    readonly float[] targetWeights = new float[4];
    Animator ator_ = null!;
    AnimatedFloats? ikWeights_;
    EAnimIKType ikType_;
    float targetBodyOffset_;

    /// <summary>Lets cutscenes move their targets in time.</summary>
    public event Action? BeforeUpdateCutsceneIK;

    public EAnimIKType IKType
    {
        get => ikType_;
        set
        {
            ikType_ = value;
            // Riding, fishing and cutscenes compute no offset, so the target has to fall to 0 here
            // for the hips to come back to their clip. CurrentBodyOffset stays as it is, or the
            // hips would jump.
            if (value != EAnimIKType.EMove)
                targetBodyOffset_ = 0;
        }
    }

    /// <summary>By how much the hips are off their clip.</summary>
    public float CurrentBodyOffset { get; private set; }

    /// <summary>The seat that the body may have on a mount.</summary>
    public RideModelComp? Seat { get; set; }

    /// <summary>Where hands hold others; zero for nobody.</summary>
    public Vector3 HandInHandLeftPos { get; set; }
    /// <inheritdoc cref="HandInHandLeftPos"/>
    public Vector3 HandInHandRightPos { get; set; }

    /// <summary>Where the left hand holds the rod; zero for no rod.</summary>
    public Vector3 FishingHandPos { get; set; }
    public Quaternion FishingHandRot { get; set; } = Quaternion.Identity;

    /// <summary>In cutscenes.</summary>
    public void SetTarget(LimbGoal limb, Transform? target, float weight) => (targets[(int)limb], targetWeights[(int)limb]) = (target, weight);

    /// <summary>What feet stand on: steps, even where the body goes over them as on a ramp.</summary>
    public static bool FindGround(Vector3 above, float length, out RaycastHit ground) =>
        PhysxExt.Raycast(PhysxContext.DefaultScene, above, Vector3.Down, ZLayerUtils.LAYER_MASK_FOOTING, length, out ground)
        || PhysxExt.Raycast(PhysxContext.DefaultScene, above, Vector3.Down, ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_BLOCK | ZLayerUtils.LAYER_MASK_SMALL_OBJECT, length, out ground);

    /// <summary>
    /// Later calls keep the first watcher; a new one is made only after DestroyIKWeights.
    /// </summary>
    public void WatchIKWeights() => ikWeights_ ??= new(GetComponent<AnimPlayer>()!, ikWeightStrs_);

    public void DestroyIKWeights()
    {
        ikWeights_?.Dispose();
        ikWeights_ = null;
    }

    public void ResetData()
    {
        DestroyIKWeights();
        (IKType, targetBodyOffset_, CurrentBodyOffset) = (EAnimIKType.ENone, 0, 0);
        (HandInHandLeftPos, HandInHandRightPos, FishingHandPos, FishingHandRot) = (default, default, default, Quaternion.Identity);
        // The weights may stay, since a limb without a target is skipped.
        Array.Clear(targets);
        Seat = null;
    }

    public void OnAnimatorIK(int layerIndex)
    {
        // A pass for a second layer would ease the offset and add it to the body once more.
        if (layerIndex != 0)
            return;
        switch (ikType_)
        {
            case EAnimIKType.EMove when ikWeights_ != null:
                // The lower foot decides, so that both can reach: with 0.1 for the left and -0.15
                // for the right the hips sink by 0.15. A foot without weight counts as 0, hence
                // the hips rise only when both feet go up.
                targetBodyOffset_ = MathF.Min(Stand(LimbGoal.LeftFoot, ator_.LeftFeetBottomHeight), Stand(LimbGoal.RightFoot, ator_.RightFeetBottomHeight));
                HoldHands();
                break;
            case EAnimIKType.ESit when ikWeights_ != null:
                // What the feet yield is dropped here, because the seat decides about the hips.
                Stand(LimbGoal.LeftFoot, ator_.LeftFeetBottomHeight);
                Stand(LimbGoal.RightFoot, ator_.RightFeetBottomHeight);
                targetBodyOffset_ = Sit();
                break;
            case EAnimIKType.ERide when ikWeights_ != null && Seat is { } seat && seat.CheckCanShowIK():
                HoldOn(seat);
                break;
            case EAnimIKType.ECutscene:
                // This comes before the targets are read, so that the pose uses the places they
                // have just been moved to.
                BeforeUpdateCutsceneIK?.Invoke();
                for (var limb = LimbGoal.LeftFoot; limb <= LimbGoal.RightHand; limb++)
                    if (targets[(int)limb] is { } target && target && targetWeights[(int)limb] > 0)
                        Lead(limb, target.Position, target.Rotation, targetWeights[(int)limb]);
                break;
            case EAnimIKType.EFishing when FishingHandPos != Vector3.Zero:
                // The goal is for the wrist while the rod lies at the grip, so the wrist stops
                // short by the distance between the two.
                Lead(LimbGoal.LeftHand, FishingHandPos - FishingHandRot * Vector3.Forward * LengthOf("L_Hand_J/L_Grip_J", HumanBone.LeftHand), FishingHandRot, 1);
                break;
        }
        // Each pass covers 0.382 of the way left: for a target of -0.1 the offset becomes -0.0382,
        // then about -0.0618. It runs in passes that set no target as well, which is how the hips
        // get back after sitting.
        CurrentBodyOffset += (targetBodyOffset_ - CurrentBodyOffset) * OffsetShare;
        ator_.BodyPosition += new Vector3(0, CurrentBodyOffset, 0);
    }

    protected override void Awake() => ator_ = GetComponent<Animator>()!;

    protected override void OnEnable() => GetComponent<AnimPlayer>()![0].ApplyIK = true;

    protected override void OnDisable()
    {
        // The flag belongs to the layer and not to this component, so it stays on while a
        // ZAnimLookAt is enabled.
        if (GetComponent<AnimPlayer>() is { } player)
            player[0].ApplyIK = GetComponent<ZAnimLookAt>() is { Enabled: true };
    }

    float Scale => ator_.GetBone(HumanBone.Hips)!.LossyScale.Y;

    /// <returns>how far the foot went up or down</returns>
    float Stand(LimbGoal foot, float height)
    {
        var weight = ikWeights_![(int)foot];
        if (weight <= 0)
            return 0;
        var (root, scale) = (Transform.Position, Scale);
        height *= scale;
        // The goals of the animator are taken as those of a body of scale 1 and brought to the
        // world here; Lead divides on the way back. With scale 2 a goal 0.1 above the root lies
        // 0.2 above it in the world.
        var animated = root + (ator_.GetIKPosition(foot) - root) * scale;
        // Over a gap the foot keeps its clip and does not pull the hips down.
        if (!FindGround(animated + new Vector3(0, raycastOriginY_, 0), raycastOriginY_ - raycastEndY_ + height, out var hit))
            return 0;
        var ankle = hit.Point + new Vector3(0, height, 0);
        var rotation = ator_.GetIKRotation(foot);
        var up = rotation * Vector3.Up;
        // Turns the sole towards the slope, but by no more than 36 degrees: ground that is 50
        // degrees off the foot still tilts it by 36.
        var tilt = Quaternion.AngleAxis(MathF.Min(Vector3.Angle(up, hit.Normal), SteepestFoot), Vector3.Cross(up, hit.Normal));
        Lead(foot, ankle, tilt * rotation, weight);
        // The hips follow a foot only as far as it is held: ground 0.2 lower at weight 0.5 gives
        // -0.1. The clamp keeps a weight above 1 from moving them further than the foot.
        return Mathf.Clamp01(weight) * (ankle.Y - animated.Y);
    }

    float Sit()
    {
        // Compares the seat with the underside of the hips, not with the bone. At scale 1, hips at
        // 0.6 and a seat at 0.45 give 0.45 - (0.6 - 0.0946), about -0.055; with nothing in reach
        // the hips stay with the clip.
        var hips = ator_.GetBone(HumanBone.Hips)!.Position;
        return FindGround(hips, SeatReach, out var seat) ? seat.Point.Y - (hips.Y - HipJBottomHeight * Scale) : 0;
    }

    /// <summary>Feet and hands stay on the mount, however it moves. Hands that do something else let go.</summary>
    void HoldOn(RideModelComp seat)
    {
        var (root, scale, size) = (Transform.Position, Scale, seat.RideModel!.GetAttrGoScaleFinal());
        // An action on the upper layer takes the hands away by its weight: at 0.7 they keep 0.3 of
        // their hold, while the feet keep all of theirs.
        var busy = GetComponent<AnimPlayer>()![(int)EAnimLayer.UpperLayer].Weight;
        for (var limb = LimbGoal.LeftFoot; limb <= LimbGoal.RightHand; limb++)
        {
            // Limbs start at the second entry of MountPoints but at the first of IKPointData,
            // hence the + 1 here and none below.
            Transform? point = null;
            (seat.RideModel!.ModelGoComp as ModelGoComp)?.TryGetAnyTransform(seat.MountPoints![(int)limb + 1], out point);
            // A limb without a point gets weight 0, so that it does not go on holding where an
            // earlier pass put it.
            ator_.SetIKPositionWeight(limb, point is null ? 0 : ikWeights_![(int)limb] * (limb >= LimbGoal.LeftHand ? 1 - busy : 1));
            if (point is null)
                continue;
            var offset = seat.IKPointData![(int)limb];
            // The offset counts along the axes of the point and grows with the mount.
            var place = point.Position + point.Rotation * new Vector3(offset[0], offset[1], offset[2]) * size;
            ator_.SetIKPosition(limb, root + (place - root) / scale);
        }
    }

    void HoldHands()
    {
        if (HandInHandLeftPos != Vector3.Zero)
            Hold(LimbGoal.LeftHand, HumanBone.LeftUpperArm, HumanBone.LeftHand, "L_Hand_J/L_Grip_J", HandInHandLeftPos + Transform.Rotation * Vector3.Left * HandInHandSide, 0);
        if (HandInHandRightPos != Vector3.Zero)
            Hold(LimbGoal.RightHand, HumanBone.RightUpperArm, HumanBone.RightHand, "R_Hand_J/R_Grip_J", HandInHandRightPos, 180);
    }

    void Hold(LimbGoal hand, HumanBone arm, HumanBone wrist, string grip, Vector3 point, float turn)
    {
        if (ator_.GetBone(arm) is not { } shoulder)
            return;
        // Only the pitch comes from the line between shoulder and point; the other angles come
        // from the body, so the palm keeps its side while the arm goes up or down.
        var pitch = Quaternion.LookRotation(point - shoulder.Position).EulerAngles.X;
        var own = Transform.EulerAngles;
        var rotation = Quaternion.Euler(pitch + own.X, own.Y + turn, own.Z + 90);
        Lead(hand, point - rotation * Vector3.Forward * LengthOf(grip, wrist), rotation, 1);
    }

    /// <summary>
    /// The path begins with the wrist itself, so the part up to the slash is cut off before the
    /// search below that bone. If either is missing the length is 0 and the wrist goes to the point
    /// itself.
    /// </summary>
    float LengthOf(string grip, HumanBone wrist) => ator_.GetBone(wrist) is { } hand && hand.Find(grip[(grip.IndexOf('/') + 1)..]) is { } palm ? Vector3.Distance(hand.Position, palm.Position) : 0;

    void Lead(LimbGoal limb, Vector3 position, Quaternion rotation, float weight)
    {
        // The reverse of the scaling in Stand: positions come in as points of the world and are
        // divided by the scale about the root.
        var root = Transform.Position;
        ator_.SetIKPosition(limb, root + (position - root) / Scale);
        ator_.SetIKPositionWeight(limb, weight);
        ator_.SetIKRotation(limb, rotation);
        ator_.SetIKRotationWeight(limb, weight);
    }
}
