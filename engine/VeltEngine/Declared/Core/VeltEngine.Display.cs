/*
 * Describes displays by rendering and system size, and moves the main window.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class Display
{
    public static Display[] All => throw null!;
    public int RenderingWidth => throw null!; public int RenderingHeight => throw null!;
    public int SystemWidth => throw null!; public int SystemHeight => throw null!;
    /// <summary>
    /// Takes the caller's list instead of returning an array as All does.
    /// </summary>
    public static void GetLayout(List<DisplayInfo> into) => throw null!;
    public static DisplayInfo MainWindow => throw null!;
    /// <summary>
    /// Returns an operation, so the move may finish later.
    /// </summary>
    public static AsyncOperation MoveMainWindow(in DisplayInfo display, Vector2Int position) => throw null!;
}
