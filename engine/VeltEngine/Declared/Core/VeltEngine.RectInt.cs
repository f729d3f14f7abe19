/*
 * Mutable integer rectangle; record equality compares its four components.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public record struct RectInt(int X, int Y, int Width, int Height);
