/*
 * Holds 128 bytes in place, without an array on the heap.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

[InlineArray(128)]
public struct Bytes128
{
    byte first;
}
