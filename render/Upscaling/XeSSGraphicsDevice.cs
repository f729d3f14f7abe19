/*
 * Calls a native library for XeSS and hands it work through the command list. A context has to be
 * created first; without one InitXeSS and ExecuteXeSS log an error and return. Both copy their
 * parameters into unmanaged memory that belongs to this object and queue an event with its
 * address. ReleaseResources forgets the context and the remembered result, so that the next
 * CreateXeSSContext asks the library again.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>Speaks to the vendor's library. Where there is none, no context can be created, and the result says so.</summary>
public sealed partial class XeSSGraphicsDevice
{
    const string _xessPlugin = "XeSSVeltPlugin";
    const SyncMethod _textureSyncMethod = SyncMethod.Fence, _copyBackSyncMethod = SyncMethod.QueryOnly;
    const int InitEvent = 0, ExecuteEvent = 347;

    // The library reads them when the device comes to the event.
    readonly nint _initParamPtr = Marshal.AllocHGlobal(Marshal.SizeOf<XeSSInitParam>()), _executeParamPtr = Marshal.AllocHGlobal(Marshal.SizeOf<XeSSExecuteParam>());
    /// <summary>
    /// True once the library could be called, even if it answered with another error; whether it
    /// succeeded is told by the XeSSResult.
    /// </summary>
    bool _contextCreated;
    XeSSResult? _contextResult;

    /// <summary>
    /// Queued events point into these two blocks, so the object has to stay reachable until the
    /// device has run them.
    /// </summary>
    ~XeSSGraphicsDevice()
    {
        Marshal.FreeHGlobal(_initParamPtr);
        Marshal.FreeHGlobal(_executeParamPtr);
    }

    /// <summary>
    /// Without the library this is the default value, version 0.0.0.
    /// </summary>
    public XeSSVersion GetXeSSVersion() => Call(XUP_OnGetXeSSVersion, default);

    /// <summary>
    /// Creates the context if none was tried yet; any result but success gives the default version.
    /// </summary>
    public XeSSVersion GetIntelXeFXVersion() => CreateXeSSContext() == XeSSResult.XESS_RESULT_SUCCESS ? XUP_OnGetIntelXeFXVersion() : default;

    /// <summary>Only the first call asks the library.</summary>
    public XeSSResult CreateXeSSContext() => _contextResult ??= ForceCreateXeSSContext();

    /// <summary>
    /// Asks the library at each call; remembering the answer is left to CreateXeSSContext.
    /// </summary>
    public XeSSResult ForceCreateXeSSContext()
    {
        var result = Call(XUP_OnInitializeContext, XeSSResult.XESS_RESULT_ERROR_CANT_LOAD_LIBRARY);
        _contextCreated = result != XeSSResult.XESS_RESULT_ERROR_CANT_LOAD_LIBRARY;
        return result;
    }

    public void InitXeSS(CommandList cmd, XeSSInitParam param)
    {
        if (!HasContext("initialize"))
            return;
        XUP_OnSetDx12onDx11SyncMethods((int)_textureSyncMethod, (int)_copyBackSyncMethod);
        // Nothing from the last copy has to be freed, since the struct holds plain values and no
        // references; hence the false.
        Marshal.StructureToPtr(param, _initParamPtr, false);
        cmd.CallLibrary(XUP_GetInitEvent(), InitEvent, _initParamPtr);
    }

    public void ExecuteXeSS(CommandList cmd, XeSSExecuteParam param)
    {
        if (!HasContext("execute"))
            return;
        Marshal.StructureToPtr(param, _executeParamPtr, false);
        cmd.CallLibrary(XUP_GetExecuteEvent(), ExecuteEvent, _executeParamPtr);
    }

    public void ReleaseResources()
    {
        if (_contextCreated)
            XUP_OnReleaseResources();
        (_contextCreated, _contextResult) = (false, null);
    }

    public static InitQualitySetting QualityModeToInitSetting(IntelQuality quality)
    {
        switch (quality)
        {
            case IntelQuality.Off or IntelQuality.NativeAntiAliasing: return InitQualitySetting.XESS_QUALITY_SETTING_AA;
            // The two enums run in opposite directions, so the distance from UltraQualityPlus is
            // subtracted: UltraQualityPlus itself gives the setting of that name, and the quality
            // two steps after it gives the setting two below. This needs both to number their
            // steps without gaps.
            case > IntelQuality.NativeAntiAliasing and <= IntelQuality.UltraPerformance: return InitQualitySetting.XESS_QUALITY_SETTING_ULTRA_QUALITY_PLUS - (quality - IntelQuality.UltraQualityPlus);
            default:
                ZDebug.LogError($"[XeSS Upscaler]: Quality Level {(int)quality} is not implemented, defaulting to balanced");
                return InitQualitySetting.XESS_QUALITY_SETTING_BALANCED;
        }
    }

    bool HasContext(string use)
    {
        if (!_contextCreated)
            ZDebug.LogError($"[XeSS Graphics Device] context needs to be created before trying to {use} XeSS");
        return _contextCreated;
    }

    /// <summary>
    /// A native function is looked up when it is first called, so a missing library, a missing
    /// function or a library of the wrong bitness shows itself here and becomes the given value.
    /// Other exceptions go on to the caller.
    /// </summary>
    static T Call<T>(Func<T> function, T missing)
    {
        try
        {
            return function();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException or BadImageFormatException)
        {
            return missing;
        }
    }

    [DllImport(_xessPlugin)] static extern XeSSVersion XUP_OnGetXeSSVersion();
    [DllImport(_xessPlugin)] static extern XeSSVersion XUP_OnGetIntelXeFXVersion();
    [DllImport(_xessPlugin)] static extern XeSSResult XUP_OnInitializeContext();
    [DllImport(_xessPlugin)] static extern nint XUP_OnSetDx12onDx11SyncMethods(int texture, int copyBack);
    [DllImport(_xessPlugin)] static extern nint XUP_GetInitEvent();
    [DllImport(_xessPlugin)] static extern nint XUP_GetExecuteEvent();
    [DllImport(_xessPlugin)] static extern nint XUP_OnReleaseResources();
}
