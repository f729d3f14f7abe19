/*
 * Holds the values of a stiff motion as plain data and turns them into parabola moves. Of reads
 * them from the attributes of the host; Push sets up a slide, and Fly a rise or a fall. TakeSpeeds
 * reads back the speeds that the move has published, so that a later Push or Fly goes on from
 * them. As this is a mutable struct, TakeSpeeds changes only the copy it is called on.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>How the server has somebody thrown about by a blow. Speeds change on the way.</summary>
public struct StiffMotion
{
    /// <summary>
    /// A direction no longer than this counts as none and is not normalized.
    /// </summary>
    const float Shortest = 1e-5f;

    /// <summary>Seconds of the push, and of lying afterwards.</summary>
    public float Time, DownTime;

    /// <summary>Level, of length 1; zero for a blow without a direction.</summary>
    public Vector3 Direction;

    /// <summary>Who struck or pulls.</summary>
    public long Target;
    public float FlowSpeed, FlowOffset, FlowRadius;
    public float HorSpeed, HorAccSpeed, HorSpeedMinimum;
    /// <summary>
    /// Of flips the sign of both down values: an attribute of 8 becomes -8 here, a speed downwards.
    /// </summary>
    public float VerSpeedUp, VerAccSpeedUp, VerSpeedDown, VerAccSpeedDown;

    /// <summary>Falls on the face.</summary>
    public bool IsDirDown;

    public static StiffMotion Of(ZEntity host)
    {
        var way = host.GetAttr<Quaternion>(EAttrLocalType.EAttrStiffRot) * Vector3.Forward;
        return new()
        {
            Time = Value(EAttrLocalType.EAttrStiffTime), DownTime = Value(EAttrLocalType.EAttrStiffDownTime),
            Direction = way.Length > Shortest ? way.Normalized : Vector3.Zero, Target = host.GetAttr<long>(EAttrLocalType.EAttrStiffTarget),
            FlowSpeed = Value(EAttrLocalType.EAttrStiffFlowSpeed), FlowOffset = Value(EAttrLocalType.EAttrStiffFlowOffset), FlowRadius = Value(EAttrLocalType.EAttrStiffFlowRadius),
            HorSpeed = Value(EAttrLocalType.EAttrStiffHorSpeed), HorAccSpeed = Value(EAttrLocalType.EAttrStiffHorAccSpeed),
            HorSpeedMinimum = Value(EAttrLocalType.EAttrStiffHorSpeedMinimum),
            VerSpeedUp = Value(EAttrLocalType.EAttrStiffVerSpeedUp), VerAccSpeedUp = Value(EAttrLocalType.EAttrStiffVerAccSpeedUp),
            VerSpeedDown = -Value(EAttrLocalType.EAttrStiffVerSpeedDown), VerAccSpeedDown = -Value(EAttrLocalType.EAttrStiffVerAccSpeedDown),
            IsDirDown = StiffUtils.IsStiffDirDown(host),
        };

        float Value(EAttrLocalType type) => host.GetAttr<float>(type);
    }

    /// <summary>Slides over the ground.</summary>
    public readonly MoveContext? Push(MoveContext? context) => context.SetParabolaMove(
        0, 0, HorSpeed, HorAccSpeed, Direction, 0, 0, EMoveOption.EStickGround | EMoveOption.ECheckCliff, EParabolaSimulateType.ENoReverse, true);

    /// <summary>Flies up, and then down.</summary>
    /// <returns>whether it falls</returns>
    public readonly bool Fly(ZEntity host, MoveContext? context)
    {
        // With no upward speed left there is nothing to rise with, so the down values are used.
        // The stage is stored because TakeSpeeds needs it later.
        var isFalling = VerSpeedUp <= 0;
        host.SetAttr(EAttrLocalType.EAttrStiffAirStage, (int)(isFalling ? EStiffAirStage.EFall : EStiffAirStage.ERise));
        var (speed, acceleration) = isFalling ? (VerSpeedDown, VerAccSpeedDown) : (VerSpeedUp, VerAccSpeedUp);
        context.SetParabolaMove(speed, acceleration, HorSpeed, HorAccSpeed, Direction, 0, 0, isFalling ? EMoveOption.ECheckVerHit : 0, EParabolaSimulateType.ENoReverse, true);
        return isFalling;
    }

    /// <summary>Goes on from the speeds that the flight has reached.</summary>
    public void TakeSpeeds(ZEntity host)
    {
        var vertical = host.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed);
        // The published speed belongs to the stage that Fly stored, so only that one of the two
        // fields is replaced; in other stages both stay.
        switch ((EStiffAirStage)host.GetAttr<int>(EAttrLocalType.EAttrStiffAirStage))
        {
            case EStiffAirStage.ERise:
                VerSpeedUp = vertical;
                break;
            case EStiffAirStage.EFall:
                VerSpeedDown = vertical;
                break;
        }
        HorSpeed = host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed);
        // Holds the speed at the minimum: with a minimum of 2 and 1.5 reached, the speed becomes 2
        // and the acceleration 0, so it slows no further.
        if (HorSpeed <= HorSpeedMinimum)
            (HorSpeed, HorAccSpeed) = (HorSpeedMinimum, 0);
    }
}
