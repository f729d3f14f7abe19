using Zproto;

namespace VexorServer.World;

// Takes over where the client's character is and goes, and passes on to others what they need to show it.
public sealed partial class Player
{
    /// <summary>Seconds after which characters reach the place to which their reports say that they go.</summary>
    internal const float Foresight = 0.3f;

    static readonly EAttrType[] abilities =
    [
        EAttrType.AttrCanFlow, EAttrType.AttrCanGlide, EAttrType.AttrParkourPedalWall, EAttrType.AttrParkourRun, EAttrType.AttrParkourShimmyJump,
        EAttrType.AttrParkourKickWallJump, EAttrType.AttrParkourFallenJump, EAttrType.AttrParkourLazyJump, EAttrType.AttrParkourFiveJump, EAttrType.AttrCanPathFinding,
    ];

    /// <summary>Reports from before the last teleport bear a lower one.</summary>
    public int MoveVersion { get; private set; }

    /// <summary>The client's last word on how the character moves. Null before the first.</summary>
    public UserControlInfo? Report { get; private set; }

    /// <summary>Where he is safe who cannot go on. A home ends at its border, and he might be beyond it.</summary>
    internal Place WayOut => (Scene.House == null ? Scene.Ground?.WayOut(Place, Scene.Born) : null) ?? Scene.Born;

    protected override object? Course => news;

    /// <summary>Everybody waits while the way out is looked for, so nobody has it done without end.</summary>
    internal void HelpOut()
    {
        if (!IsOnTheWay)
            Teleport(WayOut);
    }

    /// <summary>The client says how the character moves.</summary>
    public void Control(UserControlInfo info)
    {
        if (!IsInScene || info.CurPos == null || IsBeyondControl || IsLed)
            return;
        // While he is pushed his client tells nothing else: it comes from before the blow.
        if (State == EActorState.ActorStateStiff && Scene.Now < pushedUntil && (EUserControlType)info.Type != EUserControlType.EuserControlSwim)
            return;
        var isOfVehicle = (EUserControlType)info.Type is >= EUserControlType.EuserControlVehicleMove and <= EUserControlType.EuserControlVehicleFallSync;
        if (isOfVehicle && vehicle?.IsSteeredBy(this) == true)
        {
            vehicle.Control(info);
            // Who rides on has stopped waving.
            if (action != null && vehicle.MoveType != EMoveType.MoveIdle)
                Act(new());
        }
        if (isOfVehicle || vehicle != null)
            return;
        var (place, target) = (Place.Of(info.CurPos), Place.Of(info.DestPos ?? info.CurPos));
        if (!place.IsFinite || !target.IsFinite || info.Normal is { } wall && !float.IsFinite(wall.X + wall.Y + wall.Z) || info.RunDir is { } way && !float.IsFinite(way.X + way.Y))
            return;
        var type = (EUserControlType)info.Type;
        if (type == EUserControlType.EuserControlSwim && (ESwimStage)info.SecondaryType == ESwimStage.Edrowning)
        {
            HelpOut();
            return;
        }
        (Place, Target, Report, news) = (place, target, info, info);
        EndCast();
        var state = type switch
        {
            EUserControlType.EuserControlRush => EActorState.ActorStateRush,
            EUserControlType.EuserControlJump or EUserControlType.EuserControlJumpSync => EActorState.ActorStateJump,
            EUserControlType.EuserControlFall or EUserControlType.EuserControlFallSync => EActorState.ActorStateFall,
            EUserControlType.EuserControlFlow => EActorState.ActorStateFlow,
            EUserControlType.EuserControlGlide => EActorState.ActorStateGlide,
            EUserControlType.EuserControlPedalWall => EActorState.ActorStatePedalWall,
            EUserControlType.EuserControlSwim => EActorState.ActorStateSwim,
            EUserControlType.EuserControlLevitation => EActorState.ActorStateLevitation,
            EUserControlType.EuserControlTunnelFly when tunnel != 0 => EActorState.ActorStateTunnelFly,
            EUserControlType.EuserControlInteractionMoveTo when action != null && usage == null => EActorState.ActorStateAction,
            _ when usage != null => EActorState.ActorStateInteraction,
            _ when functionStates.ContainsKey(State) => State,
            _ => EActorState.ActorStateDefault,
        };
        if (state is EActorState.ActorStateSwim or EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStatePedalWall)
            GetOff();
        // Most reports tell how it goes on, not that it begins again.
        if (state != State || type == EUserControlType.EuserControlRush && info.IsBegin)
            State = state;
        // Who sits waves on, whatever his client still tells of how he got there.
        if (State != EActorState.ActorStateAction && usage == null)
            action = null;
        MoveType = type is EUserControlType.EuserControlMoveTo or EUserControlType.EuserControlInteractionMoveTo ? (EMoveType)info.SecondaryType : EMoveType.MoveIdle;
        Speed = MoveType == EMoveType.MoveIdle ? 0 : target.DistanceTo(place) / Foresight;
        if (type == EUserControlType.EuserControlMoveTo)
            EndStun();
    }

    /// <summary>Throws the character up. Its client begins the jump; others learn from the attribute how it looks.</summary>
    void Bounce(int jump, float rise)
    {
        Set(EAttrType.AttrBounceJumpId, jump);
        Notify(new WorldNtf.Types.BounceJump { BounceJumpId = jump, VelDirY = rise });
    }

    protected override AttrCollection Movement()
    {
        var attrs = base.Movement();
        if (Report == null)
            return attrs;
        switch (State)
        {
            case EActorState.ActorStateJump or EActorState.ActorStateFall:
                return attrs.WithJump(Report, Place, Target);
            case EActorState.ActorStateRush:
                return attrs.With(EAttrType.AttrRushDirection, Report.SecondaryType);
            case EActorState.ActorStateGlide:
                return attrs.With(EAttrType.AttrGlideVelocityH, Report.HorVelocity).With(EAttrType.AttrGlideVelocityV, Report.VerVelocity)
                    .With(EAttrType.AttrGlideRotAngle, Report.PitchAngle);
            case EActorState.ActorStateSwim:
                return attrs.With(EAttrType.AttrSwimStage, Report.SecondaryType);
            case EActorState.ActorStateTunnelFly:
                return attrs.With(EAttrType.AttrTunnelMoveStage, Report.SecondaryType).With(EAttrType.AttrTunnelPointIndex, Report.Step).With(EAttrType.AttrTunnelPointT, Report.PitchAngle);
            case EActorState.ActorStatePedalWall:
                attrs.With(EAttrType.AttrPedalWallStage, Report.SecondaryType);
                if (Report.Normal != null)
                    attrs.With(EAttrType.AttrWallNormal, Report.Normal);
                return Report.RunDir == null ? attrs : attrs.With(EAttrType.AttrPedalWallDir, Report.RunDir);
            default:
                return attrs;
        }
    }
}
