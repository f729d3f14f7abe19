/*
 * Sealed engine object exposing loaded content as text and as bytes.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class LoadedText : VeltObject { public string Text => throw null!; public byte[] Bytes => throw null!; }
