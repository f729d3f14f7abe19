/*
 * Adds no members to VeltBehaviour; only its type sets it apart.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public sealed class SoundListener : VeltBehaviour { }
