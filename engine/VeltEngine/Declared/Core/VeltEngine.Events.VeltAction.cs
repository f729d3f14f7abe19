/*
 * Delegate type for callbacks that take no arguments and return nothing.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Events;

public delegate void VeltAction();
