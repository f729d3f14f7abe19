/*
 * Lets a class take Tick calls, which carry no arguments and return nothing.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

public interface ITickable { void Tick(); }
