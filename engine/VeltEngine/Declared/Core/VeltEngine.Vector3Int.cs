/*
 * Holds three integer coordinates as a mutable value, compared component by component.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public record struct Vector3Int(int X, int Y, int Z);
