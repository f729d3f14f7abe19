namespace Orvex.ZGame.Interaction.Action;

/// <summary>Where somebody has to stand for an interaction.</summary>
public sealed class InteractionActionMoveBaseConfigData : InteractionActionConfigDataBase
{
    public EMoveToDistanceType MoveToDistanceType { get; set; }
    public EMoveToPositionType MoveToPositionType { get; set; }
    public EPosType PosType { get; set; }
    public EMoveDirType MoveDirType { get; set; }

    /// <summary>Metres from the host.</summary>
    public float Distance { get; set; }

    /// <summary>Tall and small characters stand at distances of their own.</summary>
    public bool UseIkParam { get; set; }

    public Vector3 CfgPosition { get; set; }
}
