namespace VeltEngine.Platform;

/// <summary>The publisher's cloud library, which no desktop has: it starts well and then does nothing. 0 is success, and no object.</summary>
public static unsafe class NimbraLibrary
{
    public static int nimbracore_init(byte* settings, int length) => 0;
    public static int nimbra_init(byte* settings, int length) => 0;
    public static void nimbra_quit() { }
    public static void nimbra_target_velt_enable_ui_update() { }
    public static void nimbra_target_velt_update() { }
    public static void nimbra_add_PlatformObject(ulong id, string typeName) { }
    public static void nimbra_remove_PlatformObject(ulong id) { }
    public static nint CreateVersionManager() => 0;
    public static nint CreateGlobbinManager() => 0;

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
}
