using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrInteractionSeatComponent : IAttrComponent<int>
{
    public int InteractionSeat;

    public int Value
    {
        readonly get => InteractionSeat;
        set => InteractionSeat = value;
    }
}
