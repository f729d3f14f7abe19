/*
 * Carries alert value and speed as integers, where AlertComponent holds one float.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ServerAlertComponent
{
    public int AttrAlertValue;
    public int AttrAlertSpeed;
}
