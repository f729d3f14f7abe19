/*
 * Numbers are written out, so reordering the names leaves them unchanged.
 */
namespace VeltEngine;

public enum RenderMode { ScreenSpaceOverlay = 0, ScreenSpaceCamera = 1, WorldSpace = 2 }
