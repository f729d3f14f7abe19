/*
 * Declares what ShowDialog needs of the Windows shell: two functions, the option bits, the forms
 * of a name, and the COM class and interfaces of the dialog. PreserveSig makes each COM method
 * return its HRESULT instead of throwing, which leaves it to CheckHr whether a failure throws.
 * Methods that nobody calls still hold the places of those after them in the table of methods.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Platform.Desktop;

// As the shell declares them: the order of the methods is what counts.
partial class WindowsFilePicker
{
    /// <summary>
    /// The type must be the interface id of IShellItem, since the result is marshalled as that
    /// interface. A context of 0 means no bind context.
    /// </summary>
    [DllImport("shell32", CharSet = CharSet.Unicode)]
    static extern int SHCreateItemFromParsingName(string path, nint context, in Guid type, out IShellItem? item);

    [DllImport("user32")]
    static extern nint GetDesktopWindow();

    /// <summary>
    /// The shell reads an array of these as pairs of text pointers, so the description must stay
    /// before the patterns.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    public struct COMDLG_FILTERSPEC
    {
        public string pszName, pszSpec;
    }

    /// <summary>
    /// The bits add up: a file is asked for with 0x800 | 0x1000 = 0x1800, a folder with 0x800 |
    /// 0x20 = 0x820.
    /// </summary>
    [Flags]
    public enum FOS
    {
        FOS_PICKFOLDERS = 0x20,
        FOS_FORCEFILESYSTEM = 0x40,
        FOS_PATHMUSTEXIST = 0x800,
        FOS_FILEMUSTEXIST = 0x1000,
    }

    /// <summary>
    /// The base type is uint because these values have the top bit set and do not fit an int.
    /// </summary>
    public enum SIGDN : uint
    {
        /// <summary>
        /// Gives ResultPath, the full name that the shell can parse again.
        /// </summary>
        SIGDN_DESKTOPABSOLUTEPARSING = 0x80028000,
        /// <summary>
        /// Gives ResultName, the full name in the form meant for an edit field.
        /// </summary>
        SIGDN_DESKTOPABSOLUTEEDITING = 0x8004C000,
    }

    /// <summary>
    /// Creating this class makes the COM object; the cast to IFileOpenDialog then asks it for that
    /// interface.
    /// </summary>
    [ComImport, Guid("DC1C5A9C-E88A-4DDE-A5A1-60F82A20AEF7")]
    public class FileOpenDialog;

    /// <summary>
    /// COM interop does not take over the slots of base interfaces, so the methods of IModalWindow
    /// (Show) and IFileDialog are repeated here, ahead of the two that are this interface's own,
    /// GetResults and GetSelectedItems.
    /// </summary>
    [ComImport, Guid("D57C7288-D4AD-4768-BE02-9D969532D960"), InterfaceType(ComInterfaceType.InterfaceIsIUnknown)]
    public interface IFileOpenDialog
    {
        [PreserveSig] int Show(nint owner);
        [PreserveSig] int SetFileTypes(uint count, [MarshalAs(UnmanagedType.LPArray)] COMDLG_FILTERSPEC[] types);
        [PreserveSig] int SetFileTypeIndex(uint index);
        [PreserveSig] int GetFileTypeIndex(out uint index);
        [PreserveSig] int Advise(nint events, out uint cookie);
        [PreserveSig] int Unadvise(uint cookie);
        [PreserveSig] int SetOptions(int options);
        [PreserveSig] int GetOptions(out int options);
        [PreserveSig] int SetDefaultFolder(IShellItem folder);
        [PreserveSig] int SetFolder(IShellItem folder);
        [PreserveSig] int GetFolder(out IShellItem? folder);
        [PreserveSig] int GetCurrentSelection(out IShellItem? item);
        [PreserveSig] int SetFileName([MarshalAs(UnmanagedType.LPWStr)] string name);
        [PreserveSig] int GetFileName([MarshalAs(UnmanagedType.LPWStr)] out string? name);
        [PreserveSig] int SetTitle([MarshalAs(UnmanagedType.LPWStr)] string title);
        [PreserveSig] int SetOkButtonLabel([MarshalAs(UnmanagedType.LPWStr)] string text);
        [PreserveSig] int SetFileNameLabel([MarshalAs(UnmanagedType.LPWStr)] string text);
        [PreserveSig] int GetResult(out IShellItem? item);
        [PreserveSig] int AddPlace(IShellItem place, int alignment);
        [PreserveSig] int SetDefaultExtension([MarshalAs(UnmanagedType.LPWStr)] string extension);
        [PreserveSig] int Close(int result);
        [PreserveSig] int SetClientGuid(ref Guid client);
        [PreserveSig] int ClearClientData();
        [PreserveSig] int SetFilter(nint filter);
        [PreserveSig] int GetResults(out nint items);
        [PreserveSig] int GetSelectedItems(out nint items);
    }

    /// <summary>
    /// The picker calls only GetDisplayName, which must stay third.
    /// </summary>
    [ComImport, Guid("43826D1E-E718-42EE-BC55-A1E261C37BFE"), InterfaceType(ComInterfaceType.InterfaceIsIUnknown)]
    public interface IShellItem
    {
        [PreserveSig] int BindToHandler(nint context, ref Guid handler, ref Guid type, out nint bound);
        [PreserveSig] int GetParent(out IShellItem? parent);
        [PreserveSig] int GetDisplayName(SIGDN form, [MarshalAs(UnmanagedType.LPWStr)] out string? name);
        [PreserveSig] int GetAttributes(uint mask, out uint attributes);
        [PreserveSig] int Compare(IShellItem other, uint hint, out int order);
    }
}
