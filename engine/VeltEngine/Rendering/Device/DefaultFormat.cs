/*
 * Chooses the format that GraphicsDevice.DefaultFormat returns; zero means Ldr.
 */
namespace VeltEngine;

public enum DefaultFormat { Ldr, Hdr }
