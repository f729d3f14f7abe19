/*
 * Selects the projection kind for ShadowDrawingSettings; Unknown is the zero default.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum CullingProjection { Unknown, Orthographic, Perspective }
