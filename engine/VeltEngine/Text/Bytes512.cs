/*
 * Reserves 512 bytes inline, the storage FixedString512 hands to FixedText.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

[InlineArray(512)]
public struct Bytes512
{
    byte first;
}
