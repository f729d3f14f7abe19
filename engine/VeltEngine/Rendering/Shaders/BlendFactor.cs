/*
 * Names the weights that a BlendState gives source and target colours.
 */
namespace VeltEngine;

public enum BlendFactor { Zero, One, SourceColor, OneMinusSourceColor, TargetColor, OneMinusTargetColor, SourceAlpha, OneMinusSourceAlpha, TargetAlpha, OneMinusTargetAlpha }
