/*
 * Describes a display; Display.All compares by value to skip the window's.
 */
namespace VeltEngine;

public record struct DisplayInfo(string Name, int Width, int Height, RectInt WorkArea, int RefreshRate);
