/*
 * Makes Value read and write InteractionSeat directly, without a second copy.
 */
namespace Orvex.ZGame;

public partial struct AttrInteractionSeatComponent
{
    public int Value
    {
        readonly get => InteractionSeat;
        set => InteractionSeat = value;
    }
}
