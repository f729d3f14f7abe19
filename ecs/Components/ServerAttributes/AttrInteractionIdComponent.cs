/*
 * Makes Value another way to InteractionId; nothing is stored twice.
 */
namespace Orvex.ZGame;

public partial struct AttrInteractionIdComponent
{
    public int Value
    {
        readonly get => InteractionId;
        set => InteractionId = value;
    }
}
