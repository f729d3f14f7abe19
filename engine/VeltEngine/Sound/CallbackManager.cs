/*
 * Holds only callback signatures; BankManager.LoadAsync takes the one for banks.
 */
namespace Sonvex;

public static class CallbackManager
{
    public delegate void EventCallback(object? cookie, CallbackType type, CallbackInfo info);
    public delegate void BankCallback(uint bank, Result r, object? cookie);
}
