/*
 * Sends events to the scripts without letting a failure back to the sender. Each public method
 * packs its arguments into a tuple and gives it to Send with a static lambda that unpacks it into
 * LuaClient.SendEventToLua. The Dispatch methods put a fixed bridge event in front and the given
 * name becomes its first value, while SendEvent uses the given name as the bridge event itself.
 * Without a live client an event is dropped silently, not kept for later.
 */
using DAraz;

namespace Orvex;

// Events for the scripts. What fails there is logged and does not reach the sender.
public static partial class CallLuaBridge
{
    const string Event = "DISPATCH_EVENT", CoroEvent = "DISPATCH_COROEVENT";

    /// <summary>
    /// DispatchEvent("X", 5) reaches the scripts' sink as ("DISPATCH_EVENT", "X", 5). As the name
    /// fills one of the five value places of SendEventToLua, at most four arguments fit.
    /// </summary>
    public static void DispatchEvent(string eventName) => Send(eventName, static (to, name) => to.SendEventToLua(Event, name));
    public static void DispatchEvent<A>(string eventName, A a) => Send((eventName, a), static (to, e) => to.SendEventToLua(Event, e.eventName, e.a));
    public static void DispatchEvent<A, B>(string eventName, A a, B b) => Send((eventName, a, b), static (to, e) => to.SendEventToLua(Event, e.eventName, e.a, e.b));
    public static void DispatchEvent<A, B, C>(string eventName, A a, B b, C c) => Send((eventName, a, b, c), static (to, e) => to.SendEventToLua(Event, e.eventName, e.a, e.b, e.c));
    public static void DispatchEvent<A, B, C, D>(string eventName, A a, B b, C c, D d) => Send((eventName, a, b, c, d), static (to, e) => to.SendEventToLua(Event, e.eventName, e.a, e.b, e.c, e.d));

    /// <summary>For events that have a name of their own in the bridge.</summary>
    public static void SendEvent(string eventName) => Send(eventName, static (to, name) => to.SendEventToLua(name));
    /// <summary>
    /// SendEvent("X", 5) arrives as ("X", 5), so the scripts' sink has to know "X" itself.
    /// </summary>
    public static void SendEvent<A>(string eventName, A a) => Send((eventName, a), static (to, e) => to.SendEventToLua(e.eventName, e.a));
    public static void SendEvent<A, B>(string eventName, A a, B b) => Send((eventName, a, b), static (to, e) => to.SendEventToLua(e.eventName, e.a, e.b));
    public static void SendEvent<A, B, C>(string eventName, A a, B b, C c) => Send((eventName, a, b, c), static (to, e) => to.SendEventToLua(e.eventName, e.a, e.b, e.c));
    public static void SendEvent<A, B, C, D>(string eventName, A a, B b, C c, D d) => Send((eventName, a, b, c, d), static (to, e) => to.SendEventToLua(e.eventName, e.a, e.b, e.c, e.d));
    /// <summary>
    /// The name goes in front without using up a value place, which leaves room for a fifth
    /// argument. The tuple is called sent here because e is that argument.
    /// </summary>
    public static void SendEvent<A, B, C, D, E>(string eventName, A a, B b, C c, D d, E e) =>
        Send((eventName, a, b, c, d, e), static (to, sent) => to.SendEventToLua(sent.eventName, sent.a, sent.b, sent.c, sent.d, sent.e));

    /// <summary>
    /// Differs from DispatchEvent only in the bridge event in front, by which the scripts can tell
    /// the two apart.
    /// </summary>
    public static void DispatchCoroEvent(string eventName) => Send(eventName, static (to, name) => to.SendEventToLua(CoroEvent, name));
    public static void DispatchCoroEvent<A>(string eventName, A a) => Send((eventName, a), static (to, e) => to.SendEventToLua(CoroEvent, e.eventName, e.a));
    public static void DispatchCoroEvent<A, B>(string eventName, A a, B b) => Send((eventName, a, b), static (to, e) => to.SendEventToLua(CoroEvent, e.eventName, e.a, e.b));
    public static void DispatchCoroEvent<A, B, C>(string eventName, A a, B b, C c) => Send((eventName, a, b, c), static (to, e) => to.SendEventToLua(CoroEvent, e.eventName, e.a, e.b, e.c));

    /// <summary>
    /// The arguments travel in e instead of being captured, so the lambdas can be static and no
    /// closure is allocated for a call.
    /// </summary>
    static void Send<T>(T e, Action<LuaClient, T> send)
    {
        try
        {
            // Client is read inside the try, and the catch takes every exception, not only script
            // errors as LuaClient.Guard does.
            if (Client is { } client)
                send(client, e);
        }
        catch (Exception failure)
        {
            ZDebug.LogError(failure, failure.Message);
        }
    }
}
