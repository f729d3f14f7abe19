/*
 * Gives the adapter that ZJoystickManager implements a name of its own.
 */
namespace Orvex.ZInput;

public interface IJoystickService : IGamepadAdapter;
