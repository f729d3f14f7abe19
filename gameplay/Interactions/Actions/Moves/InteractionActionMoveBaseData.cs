namespace Orvex.ZGame.Interaction.Action;

/// <summary>The spot that has been found for a character.</summary>
public class InteractionActionMoveBaseData : InteractionActionDataBase
{
    public Vector3 TargetPos { get; set; }

    /// <summary>Where to look there.</summary>
    public Vector3 MoveDir { get; set; }

    public bool IsValid { get; set; }

    /// <summary>The server has yet to say which seat.</summary>
    public bool NeedWaitInteractionSeat { get; set; }
}
