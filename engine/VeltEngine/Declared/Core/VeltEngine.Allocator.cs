/*
 * Names two memory lifetimes; the zero default is Frame.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public enum Allocator { Frame, Persistent }
