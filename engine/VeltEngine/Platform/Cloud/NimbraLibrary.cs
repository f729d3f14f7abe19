/*
 * Answers the start-up entries with fixed results and holds the three handle helpers that the
 * update entries share. Hold turns an object into a number for the caller, At turns it back, and
 * Release ends its use. Each handle from Hold therefore needs exactly one Release.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Platform;

/// <summary>
/// The publisher's cloud library, which no desktop has: it starts well and then does nothing but what the program puts
/// behind its entries for updates. 0 is success, and no object.
/// </summary>
public static unsafe partial class NimbraLibrary
{
    public static int nimbracore_init(byte* settings, int length) => 0;
    public static int nimbra_init(byte* settings, int length) => 0;
    public static void nimbra_quit() { }
    public static void nimbra_target_velt_enable_ui_update() { }
    public static void nimbra_target_velt_update() { }
    public static void nimbra_add_PlatformObject(ulong id, string typeName) { }
    public static void nimbra_remove_PlatformObject(ulong id) { }

    /// <summary>
    /// This setter and those below drop the delegate: it is neither called nor kept alive here.
    /// </summary>
    public static void nimbra_network_SetNetworkChangedCallback(Delegate? receiver) { }
    public static void nimbra_set_SendMessageCallback(Delegate? receiver) { }
    public static void nimbra_set_SendStructCallback(Delegate? receiver) { }
    public static void nimbra_set_SendResultCallback(Delegate? receiver) { }
    public static void nimbra_set_SendResultStructCallback(Delegate? receiver) { }
    public static void nimbra_set_SendBufferCallback(Delegate? receiver) { }
    public static void nimbra_set_SendResultBufferCallback(Delegate? receiver) { }
    public static void nimbra_set_SendResultStructBufferCallback(Delegate? receiver) { }
    public static void nimbra_set_SendVoidMethodCallback(Delegate? receiver) { }
    public static void nimbra_set_SendVoidMethodParamCallback(Delegate? receiver) { }
    public static void nimbra_set_SendVoidMethodBufferCallback(Delegate? receiver) { }

    /// <summary>
    /// A normal GCHandle keeps the object alive even if nothing else refers to it.
    /// </summary>
    static nint Hold(object? held) => held == null ? 0 : GCHandle.ToIntPtr(GCHandle.Alloc(held));

    /// <summary>
    /// Throws on 0, and on an object that is not a T, such as a callback record passed as a
    /// manager.
    /// </summary>
    static T At<T>(nint handle) => (T)GCHandle.FromIntPtr(handle).Target!;

    /// <summary>
    /// Frees the handle, not the object, which lives on while others refer to it. 0 throws here
    /// too.
    /// </summary>
    static void Release(nint handle) => GCHandle.FromIntPtr(handle).Free();
}
