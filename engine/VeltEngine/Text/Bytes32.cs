/*
 * Reserves 32 bytes inline, the storage FixedString32 hands to FixedText.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

[InlineArray(32)]
public struct Bytes32
{
    byte first;
}
