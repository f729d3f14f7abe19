/*
 * Hears of an axis or stick that has moved, with the value reported before.
 */
namespace Orvex.ZInput;

public interface IInputAxisListener
{
    void OnAxisChanged(InputKey axisKey, float currentValue, float previousValue, float currentTime);
    void OnVector2Changed(InputKey vector2Key, Vector2 currentValue, Vector2 previousValue, float currentTime);
}
