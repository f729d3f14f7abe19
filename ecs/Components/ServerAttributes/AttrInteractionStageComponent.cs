/*
 * Forwards Value to InteractionStage, so both give the same number.
 */
namespace Orvex.ZGame;

public partial struct AttrInteractionStageComponent
{
    public int Value
    {
        readonly get => InteractionStage;
        set => InteractionStage = value;
    }
}
