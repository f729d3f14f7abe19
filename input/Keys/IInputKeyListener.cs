/*
 * Hears of a key when it goes down and comes up.
 */
namespace Orvex.ZInput;

public interface IInputKeyListener
{
    void OnKeyDown(InputKey key, float currentTime);
    void OnKeyUp(InputKey key, float currentTime);
}
