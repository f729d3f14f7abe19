/*
 * Gives a recorded message its direction, which a saved file holds as the number.
 */
namespace Orvex.Development;

public enum MessageTypeInspect
{
    Receive = 0,
    Send = 1,
}
