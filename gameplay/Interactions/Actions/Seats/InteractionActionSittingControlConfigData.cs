namespace Orvex.ZGame.Interaction.Action;

/// <summary>Angles are degrees.</summary>
public sealed class InteractionActionSittingControlConfigData : InteractionActionConfigDataBase
{
    public ESittingControlType Type { get; set; } = ESittingControlType.ESitRotate;

    /// <summary>How far one may turn from where one looked at first; 0 for as far as one likes.</summary>
    public float RotateMaxAngle { get; set; }
    public float SingleRotateMinAngle { get; set; }
    public float IgnoreRotateAngle { get; set; }

    /// <summary>Seconds between two turns.</summary>
    public float CoolDown { get; set; }
}
