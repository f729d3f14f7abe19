using VeltEngine;
using ZResource;

namespace Orvex;

// Views and whatever else scripts make of templates.
public static partial class LuaAsyncBridge
{
    const int InstancePriority = 7000;

    /// <param name="onLoad">Gets the new object, nil when there is no such template.</param>
    public static void CreateInstanceAsync(string address, uint token, Action<Scenode?>? onLoad, Action<Exception>? onException = null) =>
        ZResLoader.Instance.CreateInstanceAsync(address, token, InstancePriority).Deliver(onLoad, onException);

    /// <summary>Puts the object away for its next use.</summary>
    public static void ReleaseInstance(Scenode? instance, bool parentStay = false) =>
        ZResLoader.Instance.ReleaseInstance(ref instance, posStay: false, parentStay);
}
