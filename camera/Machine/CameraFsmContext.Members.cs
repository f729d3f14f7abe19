/*
 * Gives formulas and states one way to read camera values by EContextMember, wherever they are
 * kept. GetContextMember first asks FieldOf for a number that templates set, adjusts a few of
 * these, and otherwise reads stored values or works the answer out from the game at that moment.
 * GetContextMemberUse and GetContextMemberId go through FieldOf too, after their own special
 * cases. SetContextMember reaches only values stored in this class. Some answers are built from
 * other members through GetContextMember, so members must not come to depend on each other in a
 * circle.
 */
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.Home;
using Orvex.ZUi;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EContextMember;

namespace Orvex.ZGame;

// Values that formulas and states read by name.
partial class CameraFsmContext
{
    /// <summary>Input of this frame, after its rates.</summary>
    public float CameraRotXDelta { get; set; }
    public float CameraRotYDelta { get; set; }
    public float CameraRollDelta { get; set; }

    public float CameraRotRateX { get; set; } = 1;
    public float CameraRotRateY { get; set; } = 1;
    public float CameraStateLast { get; set; } = -1;
    public float CameraStateNew { get; set; } = -1;

    /// <summary>Whom the player has selected; 0 for nobody.</summary>
    public long TargetId { get; private set; }

    /// <summary>
    /// Set by name through SetContextMember and handed back unchanged by GetContextMember.
    /// </summary>
    float curFocusRange_, focusRangeMax_, skillBegin_, moveTime_, cameraYDelta_, zoomEnterCombatState_;
    Vector3 lookAtExtra_;

    /// <summary>0 in a state that templates cannot set.</summary>
    public float GetContextMember(EContextMember member)
    {
        if (StateData is not { } data)
            return 0;
        // A member found here never reaches the second switch. Limits that no template sets fall
        // back to 1 and 0. CameraRotX may be turned to the nearest equal angle: with the player at
        // 10, a yaw of 350 becomes 10 - 20 = -10, so a blend from the player's angle takes the
        // short way.
        if (FieldOf(member, data) is { } field)
            return member switch
            {
                CameraRotX => RelativeToPlayer(field.Value),
                CameraRotYMax => field.IsUse ? field.Value : 1,
                CameraRotYMin => field.IsUse ? field.Value : 0,
                AngleOffset => SidedAngleOffset(field.Value),
                _ => field.Value,
            };
        // Members without a number field end up here, and those not listed, such as the names of
        // binding points, give 0. Where this class has a property of the same name, the member
        // needs EContextMember in front, as the plain name would mean the property. Player, ride
        // and target may all be missing, so their arms carry a fallback: TargetWorldAngle, for
        // one, takes the player's own direction when nobody is selected.
        return member switch
        {
            Uid => data.Uid.PrimitiveValue,
            EntType => (float)data.EntType.PrimitiveValue,
            FollowToLookAt => Number(data.FollowToLookAt.PrimitiveValue),
            BindForExpression => Number(data.BindForExpression.PrimitiveValue),
            DofActive => Number(DataField.DofActive.PrimitiveValue),
            InheritLastCameraPos => DataField.InheritLastCameraPos.Value,
            EContextMember.CurFocusRange => curFocusRange_,
            FocusRangeMax => focusRangeMax_,
            EContextMember.CameraRotXDelta => CameraRotXDelta,
            EContextMember.CameraRotYDelta => CameraRotYDelta,
            EContextMember.CameraRollDelta => CameraRollDelta,
            EContextMember.CameraRotRateX => CameraRotRateX,
            EContextMember.CameraRotRateY => CameraRotRateY,
            EContextMember.CameraStateLast => CameraStateLast,
            EContextMember.CameraStateNew => CameraStateNew,
            SkillBegin => skillBegin_,
            MoveTime => moveTime_,
            CameraYDelta => cameraYDelta_,
            ZoomEnterCombatState => zoomEnterCombatState_,
            IsInPhoto => Number(CameraFrameCtrl.IsCameraState),
            IsMobile => Number(ZScriptableRenderer.currentPlatform == ZRenderPassPlatform.Mobile),
            PlayIsMove => Number(PlayerIsMove),
            EContextMember.PlayerState => (float)PlayerState,
            EContextMember.PlayerMoveSpeed => PlayerMoveSpeed,
            EContextMember.PlayerHigh => PlayerHigh,
            PlayerExpectDir => PlayerYAngle,
            PlayerCurDir => PlayerRotation.EulerAngles.Y,
            EContextMember.NeedLookAtOffset => Number(NeedLookAtOffset),
            InputX => inputDir_.X,
            InputY => inputDir_.Y,
            LookAtPosXExtra => lookAtExtra_.X,
            LookAtPosYExtra => lookAtExtra_.Y,
            LookAtPosZExtra => lookAtExtra_.Z,
            UnrealSceneX => ZUnrealSceneMgr.Instance.INIT_SCENE_POS.X,
            UnrealSceneY => ZUnrealSceneMgr.Instance.INIT_SCENE_POS.Y,
            UnrealSceneZ => ZUnrealSceneMgr.Instance.INIT_SCENE_POS.Z,
            IsTarget => Number(TargetId > 0),
            TargetPosX => TargetPos.X,
            TargetPosY => TargetPos.Y,
            TargetPosZ => TargetPos.Z,
            HomeTargetPosX => HomeCameraPos?.X ?? 0,
            HomeTargetPosY => HomeCameraPos?.Y ?? 0,
            HomeTargetPosZ => HomeCameraPos?.Z ?? 0,
            HomeEditLookAtPosX => HomeEditLookAt.X,
            HomeEditLookAtPosY => HomeEditLookAt.Y,
            HomeEditLookAtPosZ => HomeEditLookAt.Z,
            IsDraggingHouseItem => Number(ZEntityMgr.Instance.PlayerEnt?.GetIsDraggingHouseItem() ?? false),
            PlayerLookAtX => PlayerPosition.X,
            PlayerLookAtY => PlayerPosition.Y,
            PlayerLookAtZ => PlayerPosition.Z,
            BindLookAtX => BoundLookAt.X,
            BindLookAtY => BoundLookAt.Y,
            BindLookAtZ => BoundLookAt.Z,
            BindFollowX => BoundFollow.X,
            BindFollowY => BoundFollow.Y,
            BindFollowZ => BoundFollow.Z,
            BindLookAtUse => Number(data.IsBindingWanted && LookAtTransform.IsBound),
            BindFollowUse => Number(data.IsBindingWanted && FollowTransform.IsBound),
            IsCombatState => Number(Player?.GetAttr<int>(EAttrType.AttrCombatState) > 0),
            IsCloseWeapon => Number(Player?.GetAttr<bool>(EAttrLocalType.EIsWeaponClose) ?? false),
            PlayerInWater => Number(Player?.GetAttr<bool>(EAttrLocalType.EIsInWater) ?? false),
            InWaterDepthRate => WaterDepthRate(PlayerHigh),
            VehicleInWaterDepthRate => MathF.Abs(WaterDepthRate(GetContextMember(RideHigh))),
            TunnelMoveStage => Player?.PureComponents.Get<AttrTunnelFlyComponent>().TunnelMoveStage ?? 0,
            IsRiding => Number(Player is { IsRiding: true } rider && rider.IsRideUpEnd()),
            RideHigh => RideHeight,
            RidePosX => RidePosition.X,
            RidePosY => RidePosition.Y,
            RidePosZ => RidePosition.Z,
            RideCurDir => (Ride?.GetAttrGoRotation() ?? (Player is { } walker ? getEntRotation(walker) : Quaternion.Identity)).EulerAngles.Y,
            GetCurEntityYAngle => BoundEntity(data) is { } bound ? getEntRotation(bound).EulerAngles.Y : 0,
            HighDiff => Player is { } fighter && ZBattleUtils.GetTarget(fighter) is { } foe ? MathF.Max(getEntPosition(foe).Y - PlayerPosition.Y, 0) : 0,
            YDiffPlayerWithCamera => UpwardStep(data.CameraRotY.Value),
            OffsetInFrame => SidewaysStep,
            CameraWorldAngle => Follow is { } follow ? Vector3.SignedAngle(Vector3.Forward, follow.Position - machine_.CurrentCamrig!.Transform.Position, Vector3.Up) : 0,
            TargetWorldAngle => Heading(TargetId > 0 && Follow is { } from ? targetPos_ - from.Position : PlayerRotation * Vector3.Forward),
            _ => 0,
        };
    }

    /// <summary>Whether a template sets it.</summary>
    public bool GetContextMemberUse(EContextMember member) => StateData is { } data && member switch
    {
        AngleOffset or CloseProcessOffset or Use4Dir => false,
        InputX or InputY or CameraYDelta or ZoomEnterCombatState => true,
        InheritLastCameraPos => DataField.InheritLastCameraPos.IsUse,
        DofActive => DataField.DofActive.IsUse,
        Uid => data.Uid.IsUse,
        EntType => data.EntType.IsUse,
        FollowToLookAt => data.FollowToLookAt.IsUse,
        BindLookAtPointName => data.BindLookAtPointName.IsUse,
        BindFollowPointName => data.BindFollowPointName.IsUse,
        BindForExpression => data.BindForExpression.IsUse,
        _ => FieldOf(member, data)?.IsUse ?? false,
    };

    /// <summary>The template that sets it.</summary>
    public int? GetContextMemberId(EContextMember member) => StateData is not { } data ? null : member switch
    {
        InheritLastCameraPos => DataField.InheritLastCameraPos.OriginId,
        DofActive => DataField.DofActive.OriginId,
        Uid => data.Uid.OriginId,
        EntType => data.EntType.OriginId,
        FollowToLookAt => data.FollowToLookAt.OriginId,
        BindLookAtPointName => data.BindLookAtPointName.OriginId,
        BindFollowPointName => data.BindFollowPointName.OriginId,
        BindForExpression => data.BindForExpression.OriginId,
        Use4Dir => null,
        _ => FieldOf(member, data)?.DataMixer.OriginId,
    };

    /// <summary>Members that only the game knows stay as they are.</summary>
    public void SetContextMember(EContextMember member, float value)
    {
        // A member that templates set, such as CurZoom, has no case and is passed over in silence;
        // its value changes only through its mixer.
        switch (member)
        {
            case EContextMember.CurFocusRange: curFocusRange_ = value; break;
            case FocusRangeMax: focusRangeMax_ = value; break;
            case EContextMember.CameraRotXDelta: CameraRotXDelta = value; break;
            case EContextMember.CameraRotYDelta: CameraRotYDelta = value; break;
            case EContextMember.CameraRollDelta: CameraRollDelta = value; break;
            case EContextMember.CameraRotRateX: CameraRotRateX = value; break;
            case EContextMember.CameraRotRateY: CameraRotRateY = value; break;
            case EContextMember.CameraStateLast: CameraStateLast = value; break;
            case EContextMember.CameraStateNew: CameraStateNew = value; break;
            case SkillBegin: skillBegin_ = value; break;
            case MoveTime: moveTime_ = value; break;
            case CameraYDelta: cameraYDelta_ = value; break;
            case ZoomEnterCombatState: zoomEnterCombatState_ = value; break;
            case LookAtPosXExtra: lookAtExtra_.X = value; break;
            case LookAtPosYExtra: lookAtExtra_.Y = value; break;
            case LookAtPosZExtra: lookAtExtra_.Z = value; break;
            // Only a number equal to 1 turns it on; 0 turns it off, and so does 2.
            case EContextMember.CameraForceVR: CameraForceVR = ZMathExtension.FloatEquals(value, 1); break;
        }
    }

    /// <summary>
    /// Takes yes or no for CameraForceVR alone; other members are ignored, even those that read as
    /// 0 or 1.
    /// </summary>
    public void SetContextMember(EContextMember member, bool value)
    {
        if (member == EContextMember.CameraForceVR)
            CameraForceVR = value;
    }

    /// <summary>
    /// Null tells the callers that the member is no number field and must be handled by their own
    /// arms. An entry added here gets its value, use and template id at once. Some come from the
    /// data passed in, the others from DataField, which is not tied to that argument. AngleOffset
    /// and CloseProcessOffset have fields, yet GetContextMemberUse reports them as not in use
    /// before it would ask here.
    /// </summary>
    DataFloatField? FieldOf(EContextMember member, CameraMovementBaseDataField data) => member switch
    {
        CurZoom => data.CurZoom,
        CameraRotX => data.CameraRotX,
        CameraRotY => data.CameraRotY,
        CameraRotZ => data.CameraRotZ,
        CameraRotYMax => data.CameraRotYMax,
        CameraRotYMin => data.CameraRotYMin,
        StateInTime => data.StateInTime,
        StateOutTime => data.StateOutTime,
        StateDuration => data.StateDuration,
        CameraPosX => data.CameraPosX,
        CameraPosY => data.CameraPosY,
        CameraPosZ => data.CameraPosZ,
        LookAtPosX => data.LookAtPosX,
        LookAtPosY => data.LookAtPosY,
        LookAtPosZ => data.LookAtPosZ,
        FollowPosX => data.FollowPosX,
        FollowPosY => data.FollowPosY,
        FollowPosZ => data.FollowPosZ,
        TrackOffsetY => data.TrackOffsetY,
        ZoomMax => DataField.ZoomMax,
        ZoomMin => DataField.ZoomMin,
        NeedCut => DataField.NeedCut,
        AngleOffset => DataField.AngleOffset,
        CloseProcessOffset => DataField.CloseProcessOffset,
        DofAperture => DataField.DofAperture,
        DofNearBlend => DataField.DofNearBlend,
        DofFarBlend => DataField.DofFarBlend,
        DofTargetPosX => DataField.DofTargetPosX,
        DofTargetPosY => DataField.DofTargetPosY,
        DofTargetPosZ => DataField.DofTargetPosZ,
        _ => null,
    };

    /// <summary>
    /// Looked up at each read, so it may be null at one time and another player later; don't keep
    /// it.
    /// </summary>
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;
    /// <summary>
    /// Not null only if there is a current camera, which is what lets CameraWorldAngle use
    /// CurrentCamrig without a check of its own.
    /// </summary>
    Transform? Follow => machine_.CurrentCamrig?.Follow;
    /// <summary>
    /// Without a bound transform this is the player's position, so a formula can't tell the two
    /// apart by the point; BindLookAtUse and BindFollowUse are there for that.
    /// </summary>
    Vector3 BoundLookAt => LookAtTransform.IsBound ? LookAtTransform.Position : PlayerPosition;
    Vector3 BoundFollow => FollowTransform.IsBound ? FollowTransform.Position : PlayerPosition;

    /// <summary>
    /// The table holds hundredths: a HomeLookAt of 150 looks 1.5 above the player's position while
    /// no place is being edited.
    /// </summary>
    Vector3 HomeEditLookAt => HomeEditLookAtPos ?? PlayerPosition + new Vector3(0, ZGlobalMgr<GlobalHome>.Instance.HomeLookAt * 0.01f, 0);

    /// <summary>What the player sits on, once it is there.</summary>
    static ZModel? Ride => Player is { IsRiding: true } rider && rider.IsRideUpEnd() && rider.GetRideModel() is { Loaded: true } ride ? ride : null;

    Vector3 RidePosition => Ride?.GetAttrGoPosition() ?? PlayerPosition;

    /// <summary>
    /// 1 without a loaded ride or a row for it. A ride implies a player, hence the bare Player!.
    /// VehicleInWaterDepthRate divides the depth by this height: 0.9 under water at a height of 1.8
    /// gives 0.5, unless the player swims.
    /// </summary>
    static float RideHeight => Ride is not { } ride || !VehicleBaseTableBase.Rows.TryGetValue(Player!.GetRideId(), out var row) ? 1 : row.High * ride.GetAttrGoScaleFinal();

    /// <summary>How much of a height is under water.</summary>
    float WaterDepthRate(float height) => Player is not { } player ? 0
        : PlayerState == EActorState.ActorStateSwim || ZMathExtension.FloatEquals(height, 0) ? ZGlobalMgr<Global>.Instance.SwimDepthLimit
        : MathF.Max(-player.GetToWaterSurfaceDis(), 0) / height;

    /// <summary>
    /// Looks among the ordinary entities first and among those of the client only if there is none.
    /// Null if both fail, and the entity's angle then reads as 0.
    /// </summary>
    static ZEntity? BoundEntity(CameraMovementBaseDataField data) =>
        ZEntityMgr.Instance.GetEntity(data.EntType.PrimitiveValue, data.Uid.PrimitiveValue) ?? ZEntityMgr.Instance.GetEntity(data.EntType.PrimitiveValue, data.Uid.PrimitiveValue, isClient: true);

    /// <summary>How much higher or lower the camera would be if it looked along the player's way; 0 for a jump to another place.</summary>
    static float UpwardStep(float height)
    {
        // Turns the slope of the step into the scale of CameraRotY: straight up is 0, level 0.5,
        // straight down 1. On level ground with the camera at 0.7 the difference is -0.2. One
        // beyond 0.5 is dropped, not cut down to 0.5.
        var difference = 0.5f - CameraManager.Instance.GetPlayerLastFrameShift().Normalized.Y * 0.5f - height;
        return MathF.Abs(difference) > 0.5f ? 0 : difference;
    }

    /// <summary>How far the player moved across the picture in this frame; 0 for a jump to another place.</summary>
    float SidewaysStep
    {
        get
        {
            // With the camera looking along Z, a step of (0.2, 0, 0.5) gives 0.2, as the way ahead
            // doesn't count. The direction is not levelled first: looking down along (0, -0.8,
            // 0.6), the same step gives only 0.12.
            var (ahead, step) = (CameraManager.Instance.MainCamTrans?.Forward ?? Vector3.Forward, CameraManager.Instance.GetPlayerLastFrameShift());
            var across = step.X * ahead.Z - step.Z * ahead.X;
            return MathF.Abs(across) > 10 ? 0 : across;
        }
    }

    /// <summary>Within half a turn of where the player looks, where templates ask for it.</summary>
    float RelativeToPlayer(float yaw) => DataField.CloseProcessOffset is { IsUse: true, Value: 1 } ? PlayerYAngle + Mathf.DeltaAngle(PlayerYAngle, yaw) : yaw;

    /// <summary>To the side of the target on which the camera already is.</summary>
    float SidedAngleOffset(float offset)
    {
        // A talk is seen from the side of whom it looks at.
        var middle = machine_.CurrentState == CameraDefine.ECameraState.Dialog ? TargetPos : Follow?.Position;
        // The offset stays as given unless one of the two fields is set to 1, and also if there is
        // no player or nothing to look at.
        if (DataField.CloseProcessOffset is not { IsUse: true, Value: 1 } && DataField.Use4Dir is not { IsUse: true, Value: 1 } || Player == null || middle is not { } seen)
            return offset;
        // Without a main camera the view is taken from the origin of the world.
        var view = seen - (CameraManager.Instance.MainCamTrans?.Position ?? default);
        // The sign of the turn from the view to the line from player to target picks the side. For
        // an offset of 30, a turn of -20 keeps 30 and a turn of 20 gives -30.
        var side = Vector3.SignedAngle(view, TargetPos - PlayerPosition, Vector3.Up) < 0 ? offset : -offset;
        // With CloseProcessOffset alone the choice is between two sides and ends here.
        if (DataField.Use4Dir is not { IsUse: true, Value: not 0 })
            return side;
        // The same side seen from the other end: 30 becomes 150, and -30 becomes -150.
        var other = MathF.CopySign(180 - MathF.Abs(offset), side);
        var (target, camera) = (GetContextMember(TargetWorldAngle), Heading(view));
        // Both choices are relative to the target's direction, so it is added before they are held
        // against the camera's. With target 90 and side 30 they stand at 120 and 240. A camera
        // heading of 100 is 20 and 140 away and keeps 30; one of -20 is 140 and 100 away and takes
        // 150. DeltaAngle is needed because angles wrap at 360. On a tie the other end wins.
        return MathF.Abs(Mathf.DeltaAngle(side + target, camera)) < MathF.Abs(Mathf.DeltaAngle(other + target, camera)) ? side : other;
    }

    /// <summary>
    /// Degrees from -180 to 180 with a jump straight behind, so two headings should be compared
    /// through DeltaAngle and not by subtraction.
    /// </summary>
    static float Heading(Vector3 way) => Vector3.SignedAngle(Vector3.Forward, CameraDefine.To2D(way), Vector3.Up);

    static float Number(bool value) => value ? 1 : 0;
}
