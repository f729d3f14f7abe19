/*
 * Shows the Windows dialog for one file or folder. Callers set the properties and then call
 * ShowFilePicker, ShowFolderPicker or ShowDialog; the first two lead to the third, which reads the
 * properties, drives the COM dialog and leaves the choice in ResultPath and ResultName. These
 * count only after a return of true, for a null leaves the former values in place. FilePicker
 * shares ParseFilter.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace VeltEngine.Platform.Desktop;

/// <summary>Windows' own dialog for a file or a folder. The caller stands still until it closes; <see cref="FilePicker"/> lets the game go on.</summary>
public partial class WindowsFilePicker
{
    /// <summary>
    /// The HRESULT of a dialog that the player cancelled. It is beyond the range of int, hence
    /// unchecked, and turns negative.
    /// </summary>
    const int ERROR_CANCELLED = unchecked((int)0x800704C7);

    /// <summary>What was chosen last, as a path.</summary>
    public virtual string? ResultPath { get; set; }

    /// <summary>The same as people read it.</summary>
    public virtual string? ResultName { get; set; }

    /// <summary>
    /// The folder in which the dialog opens. Null or empty leaves that to Windows.
    /// </summary>
    public virtual string? InputPath { get; set; }
    public virtual bool ForceFileSystem { get; set; }
    public virtual string? Title { get; set; }
    public virtual string? OkButtonLabel { get; set; }

    /// <summary>What stands in the field for the name at first.</summary>
    public virtual string? FileNameLabel { get; set; }

    /// <summary>Pairs of a description and its patterns, such as "Pictures|*.png;*.jpg".</summary>
    public virtual string? Filter { get; set; }

    /// <summary>The first pair is 1.</summary>
    public virtual uint FilterIndex { get; set; } = 1;

    [SupportedOSPlatform("windows")]
    public bool? ShowFilePicker(bool throwOnError) => ShowDialog(0, false, throwOnError);

    /// <summary>
    /// InputPath and Title stay set afterwards and apply to later calls as well.
    /// </summary>
    [SupportedOSPlatform("windows")]
    public bool? ShowFolderPicker(string inputPath, string title, bool throwOnError)
    {
        (InputPath, Title) = (inputPath, title);
        return ShowDialog(0, true, throwOnError);
    }

    /// <summary>
    /// Has the last word on the option bits before the dialog gets them: with ForceFileSystem,
    /// 0x1800 becomes 0x1840.
    /// </summary>
    public virtual int SetOptions(int options) => ForceFileSystem ? options | (int)FOS.FOS_FORCEFILESYSTEM : options;

    /// <returns>true, or null when nothing was chosen</returns>
    [SupportedOSPlatform("windows")]
    public virtual bool? ShowDialog(nint owner, bool isPickFolders, bool throwOnError)
    {
        var dialog = (IFileOpenDialog)new FileOpenDialog();
        IShellItem? folder = null, chosen = null;
        try
        {
            if (!string.IsNullOrEmpty(InputPath))
            {
                // A path that the shell cannot resolve ends the call before any dialog shows, with
                // null or, if throwOnError is set, an exception.
                if (Failed(SHCreateItemFromParsingName(InputPath, 0, typeof(IShellItem).GUID, out folder)))
                    return null;
                dialog.SetFolder(folder!);
            }
            dialog.SetOptions(SetOptions((int)(FOS.FOS_PATHMUSTEXIST | (isPickFolders ? FOS.FOS_PICKFOLDERS : FOS.FOS_FILEMUSTEXIST))));
            // Folders have no types to filter by, and a null filter leaves the dialog showing all
            // files.
            if (!isPickFolders && ParseFilter(Filter) is { } filters)
            {
                dialog.SetFileTypes((uint)filters.Length, filters);
                dialog.SetFileTypeIndex(FilterIndex);
            }
            if (Title != null)
                dialog.SetTitle(Title);
            if (OkButtonLabel != null)
                dialog.SetOkButtonLabel(OkButtonLabel);
            if (FileNameLabel != null)
                dialog.SetFileName(FileNameLabel);
            var shown = dialog.Show(owner != 0 ? owner : OwnWindow());
            // A cancel is tested first, so it gives null even when throwOnError is set. Each later
            // step runs only if those before it succeeded, so chosen is set by the time its name
            // is read.
            if (shown == ERROR_CANCELLED || Failed(shown) || Failed(dialog.GetResult(out chosen)) || Failed(chosen!.GetDisplayName(SIGDN.SIGDN_DESKTOPABSOLUTEPARSING, out var path)))
                return null;
            ResultPath = path;
            // Compared with 0 directly, not through Failed, so a missing readable name neither
            // throws nor undoes the choice.
            if (chosen.GetDisplayName(SIGDN.SIGDN_DESKTOPABSOLUTEEDITING, out var name) == 0)
                ResultName = name;
            return true;
        }
        finally
        {
            // Runs after early returns and exceptions too, when chosen or folder may still be
            // null. The shell's objects are let go here instead of waiting for the garbage
            // collector.
            Release(chosen);
            Release(folder);
            Release(dialog);
        }

        // Counts any code but 0 as failure, even a positive one such as S_FALSE (1), which does
        // not throw.
        bool Failed(int hr) => CheckHr(hr, throwOnError) != 0;

        static void Release(object? shellObject)
        {
            if (shellObject != null)
                Marshal.ReleaseComObject(shellObject);
        }
    }

    /// <returns>null for all files</returns>
    public static COMDLG_FILTERSPEC[]? ParseFilter(string? filter)
    {
        if (string.IsNullOrEmpty(filter))
            return null;
        // "Pictures|*.png|All|*.*" splits into four parts and gives two pairs. "Pictures" alone is
        // one part, an odd count, and throws.
        var parts = filter.Split('|');
        if (parts.Length % 2 != 0)
            throw new ArgumentException("A filter is pairs of a description and its patterns, with | between all.", nameof(filter));
        return [.. parts.Chunk(2).Select(pair => new COMDLG_FILTERSPEC { pszName = pair[0], pszSpec = pair[1] })];
    }

    /// <summary>
    /// ThrowExceptionForHR throws for negative codes only; the others come back to the caller.
    /// </summary>
    static int CheckHr(int hr, bool throwOnError)
    {
        if (throwOnError)
            Marshal.ThrowExceptionForHR(hr);
        return hr;
    }

    static nint OwnWindow()
    {
        using var process = Process.GetCurrentProcess();
        // The handle is 0 while the process has no main window; the desktop's window then owns the
        // dialog.
        return process.MainWindowHandle is not 0 and var window ? window : GetDesktopWindow();
    }
}
