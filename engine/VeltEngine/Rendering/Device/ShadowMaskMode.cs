/*
 * Chooses whether shadow masks apply always or according to distance.
 */
namespace VeltEngine;

public enum ShadowMaskMode { Always, Distance }
