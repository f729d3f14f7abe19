/*
 * Shadow mask choice for RenderQuality; Always is the zero default.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum ShadowMaskMode { Always, Distance }
