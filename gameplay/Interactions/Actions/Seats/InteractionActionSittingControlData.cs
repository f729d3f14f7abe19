/*
 * Carries one character's turning state from update to update.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionSittingControlData : InteractionActionDataBase, IInteractionActionWaitEndData
{
    public bool IsEnd { get; set; }
    public bool IsRotating { get; set; }
    public float RotatedAngle { get; set; }
    /// <summary>
    /// Negative infinity lets the first turn start without a cooldown.
    /// </summary>
    public double LastRotateTime { get; set; } = double.NegativeInfinity;
}
