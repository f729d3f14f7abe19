/*
 * Component with its own switch; IsActiveAndEnabled reports the combined state.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public class Behaviour : Component { public bool Enabled { get; set; } public bool IsActiveAndEnabled => throw null!; }
