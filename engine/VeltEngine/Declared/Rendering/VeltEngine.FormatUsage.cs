/*
 * Names the use that GraphicsDevice.Supports checks a format for.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum FormatUsage { Sample, Linear, Render, Blend, LoadStore }
