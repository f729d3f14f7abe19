/*
 * Opens SDL's file dialog without holding up the caller and hands the chosen path to a callback.
 * PickFile turns the filter into endings, packs them with the callback into an Asked and gives SDL
 * a handle to it. Picked gets that handle back, lets Asked free its memory and post the answer to
 * the main thread, then frees the handle.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace VeltEngine.Platform.Desktop;

/// <summary>Lets the player choose a file in the system's dialog.</summary>
public static unsafe class FilePicker
{
    /// <param name="filter">Pairs of a description and its patterns, such as "Pictures|*.png;*.jpg". Empty for all files.</param>
    /// <param name="answer">Takes the path on the main thread, or null when nothing was chosen.</param>
    public static void PickFile(string folder, string title, string filter, Action<string?> answer)
    {
        // Parsed before the test for a window, so a malformed filter throws with or without one.
        var filters = ParseFilter(filter);
        // The pattern fails for null options too. Without a window the answer comes inside this
        // call, not later.
        if (EngineHost.Options is not { Headless: false })
        {
            answer(null);
            return;
        }
        var asked = new Asked(filters, answer);
        var properties = SDL3.SDL_CreateProperties();
        if (title != "")
            SDL3.SDL_SetStringProperty(properties, SDL3.SDL_PROP_FILE_DIALOG_TITLE_STRING, title);
        if (folder != "")
            SDL3.SDL_SetStringProperty(properties, SDL3.SDL_PROP_FILE_DIALOG_LOCATION_STRING, folder);
        if (filters.Length > 0)
        {
            SDL3.SDL_SetPointerProperty(properties, SDL3.SDL_PROP_FILE_DIALOG_FILTERS_POINTER, (nint)asked.Filters);
            SDL3.SDL_SetNumberProperty(properties, SDL3.SDL_PROP_FILE_DIALOG_NFILTERS_NUMBER, filters.Length);
        }
        // The handle keeps asked alive while only native code refers to it; Picked frees it.
        SDL3.SDL_ShowFileDialogWithProperties(SDL_FileDialogType.SDL_FILEDIALOG_OPENFILE, &Picked, GCHandle.ToIntPtr(GCHandle.Alloc(asked)), properties);
        // Only the property set goes here. The filter memory it pointed to stays with asked.
        SDL3.SDL_DestroyProperties(properties);
    }

    /// <summary>Patterns become lists of endings.</summary>
    internal static (string Name, string Endings)[] ParseFilter(string filter) =>
        [.. (WindowsFilePicker.ParseFilter(filter) ?? []).Select(pair => (pair.pszName, EndingsOf(pair.pszSpec)))];

    /// <summary>
    /// Cuts the leading "*." from each pattern, so "*.png; *.jpg" becomes "png;jpg". "*.*" becomes
    /// "*", and one such entry, or no entry at all, makes the whole result "*", for all files.
    /// </summary>
    static string EndingsOf(string patterns)
    {
        var endings = patterns.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(pattern => pattern.StartsWith("*.", StringComparison.Ordinal) ? pattern[2..] : pattern).ToArray();
        return endings.Length == 0 || endings.Contains("*") ? "*" : string.Join(';', endings);
    }

    /// <summary>Comes on any thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Picked(nint asked, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(asked);
        // The list is null after an error and its first entry is null after a cancel; both count
        // as nothing chosen. The text is copied now because SDL frees the list once this callback
        // returns.
        var path = files == null || *files == null ? null : Marshal.PtrToStringUTF8((nint)(*files));
        ((Asked)handle.Target!).Answer(path);
        handle.Free();
    }

    /// <summary>
    /// Owns the unmanaged filters from its constructor until Answer, which may run only once
    /// because it frees them.
    /// </summary>
    sealed class Asked
    {
        readonly Action<string?> answer;
        readonly int count;

        public Asked((string Name, string Endings)[] filters, Action<string?> answer)
        {
            this.answer = answer;
            count = filters.Length;
            // The dialog reads them until it closes.
            Filters = (SDL_DialogFileFilter*)NativeMemory.AllocZeroed((nuint)Math.Max(count, 1), (nuint)sizeof(SDL_DialogFileFilter));
            for (var i = 0; i < count; i++)
            {
                Filters[i].name = (byte*)Marshal.StringToCoTaskMemUTF8(filters[i].Name);
                Filters[i].pattern = (byte*)Marshal.StringToCoTaskMemUTF8(filters[i].Endings);
            }
        }

        public SDL_DialogFileFilter* Filters { get; }

        public void Answer(string? path)
        {
            // The texts go first, for their pointers stand in the array that is freed after them.
            for (var i = 0; i < count; i++)
            {
                Marshal.FreeCoTaskMem((nint)Filters[i].name);
                Marshal.FreeCoTaskMem((nint)Filters[i].pattern);
            }
            NativeMemory.Free(Filters);
            MainThread.Context.Post(_ => answer(path), null);
        }
    }
}
