namespace Orvex.ZGame;

public struct AttrInteractionIdComponent : IAttrComponent<int>
{
    public int InteractionId;

    public int Value
    {
        readonly get => InteractionId;
        set => InteractionId = value;
    }
}
