/*
 * Holds an alert value as a float, without the NotifyChanged mark of ServerAlertComponent.
 */
namespace Orvex.ZGame;

public struct AlertComponent
{
    public float Value;
}
