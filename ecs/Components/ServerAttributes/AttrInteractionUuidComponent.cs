/*
 * Forwards Value to InteractionUuid, as a long where its siblings use int.
 */
namespace Orvex.ZGame;

public partial struct AttrInteractionUuidComponent
{
    public long Value
    {
        readonly get => InteractionUuid;
        set => InteractionUuid = value;
    }
}
