namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionMoveToStaticObjConfigData : InteractionActionConfigDataBase
{
    public EInteractionMoveType MoveType { get; set; }
    public EInteractionRotateType RotateType { get; set; }

    /// <summary>Sits down, or stands up.</summary>
    public ESitStageType SitStageType { get; set; }

    /// <summary>Metres in a second.</summary>
    public float MoveParam { get; set; }

    public float RotateParam { get; set; }

    /// <summary>From where one stands to the seat, for women and for all others. It grows with the body.</summary>
    public Vector3 CfgPositionF { get; set; }

    /// <inheritdoc cref="CfgPositionF"/>
    public Vector3 CfgPositionM { get; set; }
}
