/*
 * Sends events through one dispatcher to whoever registered for their EEventLocalType. The
 * overloads for registering and firing differ only in the number of arguments, from none to four,
 * and the entries for scripts end in the same generic methods with their types fixed. Handlers
 * stay until they are unregistered or UnInit clears the dispatcher, so an owner that lives shorter
 * than the world has to unregister its own.
 */
namespace Orvex.ZGame;

// Events that concern everybody. Each type has one list of arguments, which its handlers take.
partial class ZWorld
{
    readonly ZEventDispatcher eventDispatcher_ = new();

    public void RegWorldEvent(EEventLocalType et, ZEventHandler handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegWorldEvent<T>(EEventLocalType et, ZEventHandler<T> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegWorldEvent<T1, T2>(EEventLocalType et, ZEventHandler<T1, T2> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegWorldEvent<T1, T2, T3>(EEventLocalType et, ZEventHandler<T1, T2, T3> handler) => eventDispatcher_.RegHandler(et, handler);
    public void RegWorldEvent<T1, T2, T3, T4>(EEventLocalType et, ZEventHandler<T1, T2, T3, T4> handler) => eventDispatcher_.RegHandler(et, handler);

    public void UnregWorldEvent(EEventLocalType et, IEventHandler handler) => eventDispatcher_.UnregHandler(et, handler);

    public void FireWorldEvent(EEventLocalType et) => eventDispatcher_.Fire(et);
    public void FireWorldEvent<T>(EEventLocalType et, T a) => eventDispatcher_.Fire(et, a);
    public void FireWorldEvent<T1, T2>(EEventLocalType et, T1 a1, T2 a2) => eventDispatcher_.Fire(et, a1, a2);
    public void FireWorldEvent<T1, T2, T3>(EEventLocalType et, T1 a1, T2 a2, T3 a3) => eventDispatcher_.Fire(et, a1, a2, a3);
    public void FireWorldEvent<T1, T2, T3, T4>(EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4) => eventDispatcher_.Fire(et, a1, a2, a3, a4);

    /// <summary>By now the tables give the new texts; the scripts hear of them afterwards.</summary>
    void TellLanguage() => FireWorldEvent(EEventLocalType.LanguageChange);

    public void LuaFireWorldEvent(EEventLocalType et, int a) => FireWorldEvent(et, a);
    public void LuaFireWorldEvent(EEventLocalType et, int a1, int a2) => FireWorldEvent(et, a1, a2);
    /// <summary>
    /// The third argument is a long here and an int in the next overload, which makes them
    /// different generic calls even for the same number, say 5. The caller has to choose the one
    /// that matches the argument list of the event.
    /// </summary>
    public void LuaFireWorldEvent(EEventLocalType et, int a1, int a2, long a3) => FireWorldEvent(et, a1, a2, a3);
    public void LuaFireWorldEvent(EEventLocalType et, int a1, int a2, int a3) => FireWorldEvent(et, a1, a2, a3);
    public void LuaFireWorldEvent(EEventLocalType et, int a1, int a2, long a3, bool a4) => FireWorldEvent(et, a1, a2, a3, a4);
}
