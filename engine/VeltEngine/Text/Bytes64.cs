/*
 * Reserves 64 bytes inline, the storage FixedString64 hands to FixedText.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

[InlineArray(64)]
public struct Bytes64
{
    byte first;
}
