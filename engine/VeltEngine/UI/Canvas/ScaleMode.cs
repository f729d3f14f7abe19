/*
 * Decides whether CanvasScaler.FactorFor answers 1 or compares screen and reference.
 */
namespace VeltEngine.UI;

public enum ScaleMode { ConstantPixelSize = 0, ScaleWithScreenSize = 1 }
