namespace Orvex.ZGame;

public struct AttrInteractionUuidComponent : IAttrComponent<long>
{
    public long InteractionUuid;

    public long Value
    {
        readonly get => InteractionUuid;
        set => InteractionUuid = value;
    }
}
