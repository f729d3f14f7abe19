using DAraz;

namespace Orvex;

/// <summary>Events for the scripts. What fails there is logged and does not reach the sender.</summary>
public static partial class CallLuaBridge
{
    public static void DispatchEvent(string eventName)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_EVENT", eventName);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchEvent<A>(string eventName, A a)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_EVENT", eventName, a);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchEvent<A, B>(string eventName, A a, B b)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_EVENT", eventName, a, b);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchEvent<A, B, C>(string eventName, A a, B b, C c)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_EVENT", eventName, a, b, c);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchEvent<A, B, C, D>(string eventName, A a, B b, C c, D d)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_EVENT", eventName, a, b, c, d);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchCoroEvent(string eventName)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_COROEVENT", eventName);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchCoroEvent<A>(string eventName, A a)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_COROEVENT", eventName, a);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchCoroEvent<A, B>(string eventName, A a, B b)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_COROEVENT", eventName, a, b);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    public static void DispatchCoroEvent<A, B, C>(string eventName, A a, B b, C c)
    {
        try
        {
            Client?.SendEventToLua("DISPATCH_COROEVENT", eventName, a, b, c);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
