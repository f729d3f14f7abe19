namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionMoveToStaticObjData : InteractionActionMoveBaseData
{
    /// <summary>Seconds that sitting down or standing up takes.</summary>
    public float AnimDuration { get; set; }
    public bool IsMoveEnd { get; set; }
    public bool IsRotateEnd { get; set; }
}
