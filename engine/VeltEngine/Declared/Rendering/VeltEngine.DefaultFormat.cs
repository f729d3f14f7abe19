/*
 * Picks which format GraphicsDevice.DefaultFormat returns; Ldr is the zero value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum DefaultFormat { Ldr, Hdr }
