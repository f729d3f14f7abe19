/*
 * Non-generic parameter base, so parameters of different value types fit one list.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public abstract class VolumeParameter { public bool Overridden { get; set; } }
