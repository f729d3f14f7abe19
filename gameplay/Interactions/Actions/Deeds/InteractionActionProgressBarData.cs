/*
 * Carries the duration from OnBegin, which computes it, to CanEnd.
 */
namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionProgressBarData : InteractionActionDataBase
{
    /// <summary>Seconds.</summary>
    public float Duration { get; set; }
}
