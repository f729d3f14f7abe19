/*
 * Names the uses that GraphicsDevice.Supports checks a format for.
 */
namespace VeltEngine;

public enum FormatUsage { Sample, Linear, Render, Blend, LoadStore }
