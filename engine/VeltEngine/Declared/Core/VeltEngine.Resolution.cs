/*
 * Immutable display mode; equality includes RefreshRate as well as the size.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly record struct Resolution(int Width, int Height, int RefreshRate);
