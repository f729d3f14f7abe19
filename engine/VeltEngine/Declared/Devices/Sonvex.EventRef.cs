/*
 * Names a sound event in serialized data; the name is empty until set.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

[Serializable] public sealed class EventRef { public string Name = ""; public bool IsValid => throw null!; }
