/*
 * Opens SDL's dialog for a PNG or JPEG and gives the callback its path, or an empty text when
 * nothing was chosen. Open passes the callback through SDL as a handle, which Picked unwraps,
 * calls and frees. Unlike FilePicker, it does not move the answer to the main thread.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace VeltEngine.Platform.Desktop;

static unsafe class PhotoPicker
{
    // The dialog reads the filter until it closes.
    static readonly SDL_DialogFileFilter* Pictures = MakeFilter();

    /// <summary>The answer may come on any thread.</summary>
    public static void Open(Action<string> answer)
    {
        // Without a window the answer comes inside this call.
        if (EngineHost.Options is not { Headless: false })
            answer("");
        else
            SDL3.SDL_ShowOpenFileDialog(&Picked, GCHandle.ToIntPtr(GCHandle.Alloc(answer)), null, Pictures, 1, default(Utf8String), false);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Picked(nint answer, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(answer);
        var path = files == null || *files == null ? "" : Marshal.PtrToStringUTF8((nint)(*files)) ?? "";
        ((Action<string>)handle.Target!)(path);
        handle.Free();
    }

    /// <summary>
    /// The static field holds the result as long as the program runs, so one filter serves every
    /// dialog.
    /// </summary>
    static SDL_DialogFileFilter* MakeFilter()
    {
        // Alloc does not clear the memory, so both name and pattern must be set before use.
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)Marshal.StringToCoTaskMemUTF8("PNG, JPEG");
        filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8("png;jpg;jpeg");
        return filter;
    }
}
