/*
 * Stores a group and value in serialized data, the same pair SoundEngine.SetState takes.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

[Serializable] public sealed class StateRef { public string Group = "", Value = ""; public void Apply() => throw null!; }
