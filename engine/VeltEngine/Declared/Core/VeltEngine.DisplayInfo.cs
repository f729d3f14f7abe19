/*
 * Value record of a display, compared by its five members.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public record struct DisplayInfo(string Name, int Width, int Height, RectInt WorkArea, int RefreshRate);
